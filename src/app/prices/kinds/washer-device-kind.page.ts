import { Component, computed, inject, input, OnInit } from '@angular/core';
import { PriceSettingService } from '@api/price-setting.service';
import { latest } from '@ui/flow/latest';
import { ProgramNames } from '../program-names.service';
import { PriceKindsComponent } from './price-kinds.component';

/** The platform lists the types in a fixed order; each section takes some places of it. */
const SECTIONS = [
  { title: '洗衣机/洗鞋机', start: 0, end: 5 },
  { title: '烘干机', start: 5, end: 8 },
  { title: '其他', start: 8, end: 9 },
  { title: '特殊程序', start: 9, end: 12 },
];

/** The types of washers and dryers, and the programs beside washing, each with prices of its own. */
@Component({
  selector: 'app-wahser-device-kind',
  imports: [PriceKindsComponent],
  template: `
    <app-price-kinds
      [of]="kinds"
      [sections]="sections()"
      [page]="this"
      details="washer-price-details"
      editor="washer-set-price"
    />
  `,
})
export class WasherDeviceKindPage implements OnInit {
  private readonly client = inject(PriceSettingService);
  private readonly programs = inject(ProgramNames);

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly id = input('');

  protected readonly kinds = latest((serviceSubjectId: string) =>
    this.client.getWasherPriceInfo({ serviceSubjectId }, 'washer'),
  );
  protected readonly sections = computed(() => {
    const kinds = this.kinds.value() ?? [];
    return SECTIONS.map(({ title, start, end }) => ({
      title,
      kinds: kinds.slice(start, end).filter(({ showFlag }) => showFlag),
    })).filter(section => section.kinds.length > 0);
  });

  ngOnInit() {
    this.programs.renew(this.serviceSubjectId());
  }

  ionViewWillEnter() {
    void this.kinds.load(this.serviceSubjectId());
  }
}
