import { Component, computed, inject, input, output } from '@angular/core';
import { UserInfoService } from '@core/user-info.service';
import { IonHeader } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';

const FIGURES = [
  { tag: 'incomeToday', label: '今日收入' },
  { tag: 'incomeYesterday', label: '昨日收入' },
  { tag: 'incomeThisMonth', label: '本月收入' },
];
const LONGEST_NAME = 5;

/** The coloured head of the home tab: who is signed in, the scanner, and the owner's income. */
@Component({
  selector: 'app-home-top',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, IonHeader, IconComponent],
  templateUrl: './home-top.component.html',
  styleUrl: './home-top.component.css',
})
export class HomeTopComponent {
  private readonly userInfo = inject(UserInfoService);

  /** Income in yuan by its tag. */
  readonly info = input<Record<string, number>>({});
  readonly scan = output<void>();
  readonly jumpAccountSwitch = output<void>();

  protected readonly figures = computed(() =>
    FIGURES.map(({ tag, label }) => ({ label, value: String(this.info()[tag] ?? '--') })),
  );
  /** Large sums stand in smaller letters, so that all three fit. */
  protected readonly isLong = computed(
    () =>
      this.figures()
        .map(({ value }) => value)
        .join('').length > 20,
  );

  protected readonly name = computed(() => {
    const name = this.userInfo.getUserInfo()?.username ?? '';
    return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}...` : name;
  });
}
