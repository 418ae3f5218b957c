import { Component, computed, input } from '@angular/core';
import { ActivityStatusPipe } from './activity-status.pipe';

const COLORS: Record<number, string> = { 1: '#FF6258', 2: '#4542CE', 3: '#FF6258', 4: '#333333' };

/** How far an activity has come, in the colour of that; nothing for a code without one. */
@Component({
  selector: 'app-activity-status',
  imports: [ActivityStatusPipe],
  template: `
    @if (color(); as color) {
      <b class="hue" [style.color]="color">{{ status() | activityStatus }}</b>
    }
  `,
})
export class ActivityStatusComponent {
  readonly status = input.required<number>();

  protected readonly color = computed(() => COLORS[this.status()]);
}
