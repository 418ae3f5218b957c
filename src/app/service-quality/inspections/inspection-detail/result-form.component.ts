/*
 * Collects the answers to the check items of one device and hands the finished record to the
 * parent. On start the stored result is turned into answers, which live in one signal under the
 * index of their item. Typing, the map and the photos all write through the same method, which
 * ignores changes once the device has a result. Saving first checks the answers against the plan,
 * then either shows what is wrong or emits the record.
 */
import { Component, computed, DestroyRef, inject, input, OnInit, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CheckItemType } from '@api/inspection.constants';
import type {
  CheckItem,
  InspectionDeviceDetail,
  InspectionPlan,
  InspectionResultRecord,
} from '@api/inspection.records';
import { WaterService } from '@api/water.service';
import { createUuid } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CopyDirective } from '@ui/directives/copy.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import type { PickedLocation } from '@ui/holders/amap-location.service';
import { IconComponent } from '@ui/icons/icon.component';
import { photoStore } from '@ui/media/photo-store';
import { PickerService } from '@ui/pickers/picker.service';
import { countDown } from '@ui/sms-code/count-down';
import {
  type Answer,
  type Answers,
  kilometresAway,
  optionName,
  resultRecord,
  storedAnswers,
  wrongAnswers,
} from './answers';

const CODE_SECONDS = 60;

/** What was found at a device, or what is to be told about it. The answers outlive the way to the map. */
@Component({
  selector: 'app-result-form',
  imports: [CopyDirective, DataBuriedPointDirective, IconComponent, NorvubuttonComponent],
  templateUrl: './result-form.component.html',
  styleUrl: './result-form.component.css',
})
export class ResultFormComponent implements OnInit {
  private readonly water = inject(WaterService);
  private readonly pickers = inject(PickerService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly storePhoto = photoStore();

  readonly device = input.required<InspectionDeviceDetail>();
  /** May be loaded anew while the form is open: answers belong to the places of the items. */
  readonly inspection = input.required<InspectionPlan>();
  readonly cancelFn = output<void>();
  /** All is answered. */
  readonly saveFn = output<InspectionResultRecord>();

  protected readonly types = CheckItemType;
  protected readonly answers = signal<Answers>({});
  protected readonly remark = signal<string | undefined>(undefined);
  /**
   * Set once, on start, when the device comes with a result. From then on answers, the map, the
   * free photo places and the request for a code are all closed.
   */
  protected readonly inspected = signal(false);
  /** The dynamic code stands right under the result. */
  protected readonly items = computed(() => {
    // The result stays first, then the codes, then the rest in their old order: result, location,
    // picture, code becomes result, code, location, picture. The items keep their index, so
    // answers are still found. An empty config makes the result undefined, which the last filter
    // drops.
    const [result, ...others] = this.inspection().config;
    const isCode = ({ type }: CheckItem) => type === CheckItemType.DynamicCode;
    return [result, ...others.filter(isCode), ...others.filter(item => !isCode(item))].filter(Boolean);
  });
  /**
   * Above 0 while a new code may not be asked for yet.
   */
  protected readonly secondsLeft = signal(0);

  /**
   * The device is a required input, which can be read here but not in the constructor.
   */
  ngOnInit() {
    const { result, remark } = this.device();
    this.inspected.set(!!result);
    this.answers.set(storedAnswers(result));
    this.remark.set(remark);
  }

  protected answer(item: CheckItem, answer: Answer) {
    // A new object is set instead of changing the old one, as a signal notices a change by
    // identity.
    if (!this.inspected()) this.answers.update(answers => ({ ...answers, [item.index]: answer }));
  }

  protected isChosen({ index, content }: CheckItem, option: string) {
    // An item without an answer has no chosen option, and it must not reach optionName.
    const answer = this.answers()[index];
    return answer !== undefined && optionName(answer, content) === option;
  }

  protected text({ index }: CheckItem) {
    return String(this.answers()[index] ?? '');
  }

  protected reportedOption({ index, title }: CheckItem, option: string) {
    // Index 0 is the result itself, which is reported under a fixed name instead of its title.
    return index ? `巡检结果录入-选择${title}-${option}` : `巡检结果录入-选择巡检结果-${option}`;
  }

  // The map

  protected place({ index }: CheckItem) {
    // The cast checks nothing at run time, so this is for location items; before a place is picked
    // it gives undefined.
    return this.answers()[index] as Partial<PickedLocation> | undefined;
  }

  protected away({ index }: CheckItem) {
    return kilometresAway(this.device().storeLocation, this.answers()[index]);
  }

  protected async locate(item: CheckItem) {
    if (this.inspected()) return;
    // The operator may come back without a place, and then the old answer stays. Of a picked place
    // just the address and the coordinates are kept.
    const place = await this.pickers.pickLocation();
    if (place?.lng && place.lat)
      this.answer(item, { address: place.address, lng: place.lng, lat: place.lat });
  }

  // Photos

  /** The places for photos. A deleted one leaves its place free. */
  private readonly pictureCount = signal(3);

  protected pictures({ index }: CheckItem) {
    return (this.answers()[index] as string[] | undefined) ?? [];
  }

  /**
   * Free places still to be drawn. With 3 places and 1 photo the result is [0, 1]; an inspected
   * device has none.
   */
  protected tiles(item: CheckItem) {
    const count = this.inspected() ? 0 : this.pictureCount() - this.pictures(item).length;
    return Array.from({ length: count }, (_, index) => index);
  }

  protected readonly addPicture = command(async (item: CheckItem, given) => {
    const photo = this.storePhoto(({ inspectionDir }) => `${inspectionDir}/${createUuid()}`);
    const { url } = await given(photo);
    // The photos are read again after the upload, so one that was added or removed in the meantime
    // is not undone.
    this.answer(item, [...this.pictures(item), url]);
    // One place more than there are photos: the third photo raises the count from 3 to 4. It never
    // shrinks, so removing a photo afterwards leaves two free places.
    this.pictureCount.update(count => Math.max(count, this.pictures(item).length + 1));
    return undefined;
  });

  protected removePicture(item: CheckItem, index: number) {
    // Works on a copy, so the array in the old answers stays as it was.
    this.answer(item, this.pictures(item).toSpliced(index, 1));
  }

  // The code that the device shows

  protected readonly sendCode = command(() => {
    // No new code while the count down of the last one runs, or when the device is already
    // inspected.
    if (this.inspected() || this.secondsLeft()) return undefined;
    return {
      busy: '生成中...',
      send: () => this.water.genDynamicCode({ deviceId: this.device().deviceId }),
      said: () => '动态码生成成功',
      done: () => {
        this.secondsLeft.set(CODE_SECONDS);
        // A value of 0 from the count down shows 59 and one of 59 shows 0. The DestroyRef is
        // handed over because this callback runs outside an injection context; without it the
        // count could go on after the form is gone.
        countDown(CODE_SECONDS)
          .pipe(takeUntilDestroyed(this.destroyRef))
          .subscribe({
            next: second => this.secondsLeft.set(CODE_SECONDS - 1 - second),
            complete: () => this.secondsLeft.set(0),
          });
      },
    };
  });

  protected save() {
    // The check gives a message or something falsy, and the record is built from answers that
    // passed it.
    const wrong = wrongAnswers(this.inspection(), this.answers());
    if (wrong) this.toast.showToast(wrong);
    else this.saveFn.emit(resultRecord(this.inspection(), this.device(), this.answers(), this.remark()));
  }
}
