/*
 * Shows the date, time and region pickers together and writes down what they report. The quick
 * ranges at the top set the shared range, which the date-time picker and the validity row then
 * display. Periods picked in those two, or in the time sections, do not flow back into the range:
 * they go to show(), which adds a line of text at the bottom of the page.
 */
import { Component, inject, signal } from '@angular/core';
import dayjs from 'dayjs';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { endOfDay, startOfDay, TimeSpan } from '@ui/dates/day-bounds';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { SelectTimeComponent } from '@ui/dates/select-time.component';
import { SelectTimesectionComponent } from '@ui/dates/select-timesection.component';
import { TimePickerComponent } from '@ui/dates/time-picker.component';
import { CityPickerService } from '@ui/region/city-picker.service';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/**
 * The host makes no box, so the cards and the reported lines become layout children of whatever
 * surrounds the gallery.
 */
@Component({
  selector: 'app-date-gallery',
  imports: [
    DateFieldComponent,
    DatetimeComponent,
    MarketTimePicketComponent,
    InfoRowComponent,
    SelectTimeComponent,
    SelectTimesectionComponent,
    TimePickerComponent,
  ],
  host: { style: 'display: contents' },
  template: `
    <section class="card">
      <app-select-time
        [timeList]="ranges"
        [defaultIndexProps]="3"
        [days]="range"
        (tabTime)="range.set($event)"
      />
      <app-datetime [timeRange]="range()" (handleTimeClick)="show($event)" />
    </section>
    <section class="card">
      <app-select-timesection [timeCount]="0" (chooseTimeEndClick)="show($event)" />
    </section>
    <section class="card">
      <app-select-timesection [timeCount]="1" (chooseTimeEndClick)="show($event)" />
    </section>
    <section class="card">
      <app-info-row label="营业时间"
        ><app-time-picker [value]="time()" (choseTime)="time.set($event)"
      /></app-info-row>
      <app-info-row label="开始日期"
        ><app-date-field from="2026-12-24" to="2027-02-03" [value]="day()" (choseDate)="day.set($event)"
      /></app-info-row>
      <app-info-row label="有效期"
        ><app-market-time-picket [timeRange]="range()" (handleTimeClick)="show($event)"
      /></app-info-row>
      <app-info-row label="休息"><app-time-picker disabled /></app-info-row>
      <app-info-row label="区域" opens [value]="place()" (click)="pickPlace()" />
    </section>
    @for (text of heard(); track $index) {
      <p class="card">{{ text }}</p>
    }
  `,
})
export class DateGalleryComponent {
  private readonly cities = inject(CityPickerService);

  protected readonly time = signal('');
  protected readonly day = signal('');
  /**
   * The prompt is the initial value itself, so it disappears only when a region is really picked.
   */
  protected readonly place = signal('请选择');
  protected readonly heard = signal<string[]>([]);
  /**
   * Computed once, when the component is created: a page left open past midnight keeps the day it
   * started with.
   */
  protected readonly range = signal<TimeSpan>({ startTime: startOfDay(dayjs()), endTime: endOfDay(dayjs()) });
  /**
   * Name and day are matched by hand, as nothing derives one from the other; a changed name such
   * as 近7日 needs its 7 changed too.
   */
  protected readonly ranges = [
    { id: 0, name: '今天', day: 0 },
    { id: 1, name: '昨日', day: 1 },
    { id: 2, name: '近7日', day: 7 },
    { id: 3, name: '近30天', day: 30 },
    { id: 4, name: '近1年', day: 365 },
  ];

  /**
   * The newest line goes on top. The same period may be reported twice, which is why the template
   * tracks these lines by index and not by text.
   */
  protected show({ startTime, endTime }: TimeSpan) {
    const text = [startTime, endTime].map(time => dayjs(time).format('YYYY-MM-DD HH:mm:ss')).join(' – ');
    this.heard.update(heard => [text, ...heard]);
  }

  protected async pickPlace() {
    const place = await this.cities.citySelect();
    // A result of nothing keeps the place shown before. Within a result, a missing region gives
    // undefined, which join turns into no text, so the other names still run together without a
    // gap.
    if (place) this.place.set(place.map(region => region?.name).join(''));
  }
}
