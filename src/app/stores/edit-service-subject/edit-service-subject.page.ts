import { Component, computed, inject, input, linkedSignal, OnInit } from '@angular/core';
import { type ServiceSubjectDetail, ServiceSubjectService } from '@api/service-subject.service';
import { tellsList } from '@ui/flow/tells-list';
import { PermissionService } from '@core/permission.service';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { CityPickerService } from '@ui/region/city-picker.service';
import { splitName } from '../parts/two-part-name';

const TYPES = [
  { serviceAttrId: 1, word: '学校', suffix: '校区名' },
  { serviceAttrId: 2, word: '酒店', suffix: '分店名' },
  { serviceAttrId: 3, word: '公寓', suffix: '附加名' },
];

const LONGEST_NAME = 30;

type Region = Pick<ServiceSubjectDetail, 'area' | 'provinceId' | 'cityId' | 'districtId'>;

interface Form {
  oneLevelName: string;
  secondLevelName: string;
  region: Region;
  address: string;
  approvedStatus?: ServiceSubjectDetail['approvedStatus'];
  hasPasswordDevice?: boolean;
}

const NEW: Form = {
  oneLevelName: '',
  secondLevelName: '',
  region: { area: '', provinceId: '', cityId: '', districtId: '' },
  address: '',
};

/** Creates a school, hotel or apartment building, or changes and deletes one. */
@Component({
  selector: 'app-edit-service-subject',
  imports: [
    IonContent,
    IonFooter,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    NorvunoticeComponent,
  ],
  templateUrl: './edit-service-subject.page.html',
  styleUrl: './edit-service-subject.page.css',
})
export class EditServiceSubjectPage implements OnInit {
  private readonly subjects = inject(ServiceSubjectService);
  private readonly cities = inject(CityPickerService);
  private readonly permissions = inject(PermissionService);
  private readonly news = tellsList('salesPointsHomeRefresh');
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();

  /** The type word of a new one. */
  readonly name = input<string>();
  /** The one to change. */
  readonly serviceSubjectId = input<string>();

  protected readonly isEdit = computed(() => !this.name());
  protected readonly mayUpdate = computed(() => this.permissions.checkPermission('serviceSubjectUpdate'));
  protected readonly stored = latest((id: string) => this.subjects.getServiceSubjectDetail(id));
  protected readonly type = computed(() =>
    TYPES.find(({ word, serviceAttrId }) =>
      this.isEdit() ? serviceAttrId === Number(this.stored.value()?.serviceAttrId) : word === this.name(),
    ),
  );
  /** Absent until there is something to fill in: a record that has not come must not be written over. */
  protected readonly form = linkedSignal((): Form | undefined => {
    const stored = this.stored.value();
    return this.isEdit() ? stored && formOf(stored) : NEW;
  });
  protected readonly nameIsFixed = computed(() => this.form()?.approvedStatus === '02');
  protected readonly fullName = computed(() => {
    const { oneLevelName, secondLevelName } = this.form() ?? NEW;
    return oneLevelName && secondLevelName ? `${oneLevelName}-${secondLevelName}` : oneLevelName;
  });

  protected readonly save = command(() => {
    const wrong = this.wrong();
    if (wrong) return wrong;
    const { address, region } = this.form()!;
    const { provinceId, cityId, districtId } = region;
    const { serviceAttrId } = this.type()!;
    const subject = { name: this.fullName(), serviceAttrId, address, provinceId, cityId, districtId };
    const serviceSubjectId = this.serviceSubjectId();
    return {
      send: () =>
        serviceSubjectId
          ? this.subjects.updateServiceSubject({ ...subject, serviceSubjectId })
          : this.subjects.addServiceSubject(subject),
      ...this.news,
      said: () => (serviceSubjectId ? '修改成功！' : '新建成功！'),
      done: () => this.leave(),
    };
  });

  protected readonly remove = command(() => ({
    ask: { header: '温馨提示', message: '请确认，是否删除该学校/酒店/公寓？', confirm: '确定' },
    send: () => this.subjects.deleteServiceSubject(this.serviceSubjectId()!),
    ...this.news,
    said: () => '删除成功！',
    done: () => this.leave(),
  }));

  protected readonly chooseArea = command(async (_, given) => {
    const place = await given(this.cities.citySelect());
    const [province, city, district] = place;
    const area = place.map(region => region?.name).join('');
    const region = { area, provinceId: province.id, cityId: city.id, districtId: district?.id ?? '' };
    this.change({ region });
    return undefined;
  });

  ngOnInit() {
    const id = this.serviceSubjectId();
    if (this.isEdit() && id) this.stored.load(id);
  }

  protected change(change: Partial<Form>) {
    this.form.update(form => form && { ...form, ...change });
  }

  protected showCode() {
    this.nav.navigateForward(`/qrcode/${this.serviceSubjectId()}`);
  }

  private wrong() {
    const { oneLevelName, region, address } = this.form()!;
    if (!oneLevelName) return '请输入名称';
    if (!region.area) return '请选择区域';
    if (!address) return '请输入详细地址';
    return this.fullName().length > LONGEST_NAME ? '全称已超过最大输入字数30字' : '';
  }
}

function formOf({ name, area, provinceId, cityId, districtId, ...record }: ServiceSubjectDetail): Form {
  const [oneLevelName, secondLevelName] = splitName(name ?? '');
  return { ...record, oneLevelName, secondLevelName, region: { area, provinceId, cityId, districtId } };
}
