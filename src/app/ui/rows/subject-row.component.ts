import { Component, inject, input, model } from '@angular/core';
import type { ChosenServiceSubject } from '../holders/stores-selector.service';
import { PickerService } from '../pickers/picker.service';
import { StoreRowComponent } from './store-row.component';

/** The chosen school, hotel or apartment of a form; a tap lets the operator choose another. */
@Component({
  selector: 'app-subject-row',
  imports: [StoreRowComponent],
  host: { class: 'rows' },
  template: `
    <app-store-row
      [label]="label()"
      [value]="subject() && (chosenText() || subject()?.serviceSubjectName)"
      (choose)="choose()"
    />
  `,
})
export class SubjectRowComponent {
  private readonly pickers = inject(PickerService);

  readonly label = input('服务主体');
  /** Stands there in place of the chosen one's name. */
  readonly chosenText = input('');
  readonly subject = model<ChosenServiceSubject | undefined>();

  protected async choose() {
    const now = this.subject();
    const answer = await this.pickers.pickServiceSubject(now ? [now.serviceSubjectId] : []);
    if (answer) this.subject.set(answer[0]);
  }
}
