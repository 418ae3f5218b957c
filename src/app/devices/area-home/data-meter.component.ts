import { booleanAttribute, Component, input } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { AreaHome } from './area-home';
import { MeterTitleComponent } from './meter-title.component';

/** The business figures of an area's home. */
@Component({
  selector: 'app-data-meter',
  imports: [DataBuriedPointDirective, MeterTitleComponent],
  host: { class: 'card' },
  template: `
    <div [appDataBuriedPoint]="linkReported() ? '' : home().reported('查看报表')">
      <app-meter-title
        title="数据仪表"
        [home]="home()"
        [shown]="home().overview"
        link="查看报表"
        [route]="statistics()"
        [reported]="linkReported()"
      />
      @if (home().figures().length) {
        <div class="figures">
          @for (figure of home().figures(); track $index) {
            <p [appDataBuriedPoint]="figuresReported() ? home().reported(figure.text) : ''">
              @if (!figure.hidden) {
                <b>{{ figure.value }}</b>
                <span>{{ figure.text }}</span>
              }
            </p>
          }
        </div>
      }
      <ng-content />
    </div>
  `,
})
export class DataMeterComponent {
  readonly home = input.required<AreaHome>();
  /** The route of the area's statistics. */
  readonly statistics = input.required<string>();
  /** The name of the link alone, where a tap beside it is not reported as one on "查看报表". */
  readonly linkReported = input('');
  /** Each figure reports taps under its own text. */
  readonly figuresReported = input(false, { transform: booleanAttribute });
}
