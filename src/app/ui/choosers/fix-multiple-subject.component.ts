/*
 * Loads the service subjects once the page is idle and lets the user mark several in a drop-down
 * panel. Marks are written straight into the entries of the list, while the button's text and the
 * report to the parent change only on confirming. Cancelling clears the marks and goes through the
 * same confirmation, so the parent hears an empty choice.
 */
import { Component, inject, linkedSignal, output, signal } from '@angular/core';
import type { ServiceSubjectStores, StoreEntry } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { idle } from '@core/idle';
import { LoadStateComponent } from '../empty/load-state.component';
import { latest } from '../flow/latest';
import { IconComponent } from '../icons/icon.component';
import { ChecklistEntry, confirmLabel, flip, marked, markOnly, withLeadingEntry } from './checklist';
import { ChoiceFooterComponent } from './choice-footer.component';
import { ChoiceRowComponent } from './choice-row.component';
import { DropPanelComponent } from './drop-panel.component';

/**
 * Serves as text and as state: the button is coloured whenever its text differs from this.
 */
const ALL_SUBJECTS = '全部学校/酒店/公寓';

/**
 * The stores travel with the entry, so a confirmed choice hands them over without a second lookup.
 */
export interface SubjectEntry extends ChecklistEntry {
  stores?: StoreEntry[];
}

/** A button that shows the chosen service subjects and opens the list of all of them. */
@Component({
  selector: 'app-fix-multiple-subject',
  imports: [ChoiceFooterComponent, ChoiceRowComponent, DropPanelComponent, IconComponent, LoadStateComponent],
  template: `
    <button
      type="button"
      class="search"
      [class.is-on]="serviceName() !== allSubjects"
      [attr.aria-expanded]="isShown()"
      (click)="isShown.set(!isShown())"
    >
      <span>{{ serviceName() }}</span>
      <app-icon class="icon is-minor end" name="caretDown" [class.is-up]="isShown()" />
    </button>
    @if (isShown()) {
      <app-drop-panel (beside)="isShown.set(false)">
        @for (entry of checkedList(); track entry.id) {
          <app-choice-row [name]="entry.name" [chosen]="entry.choose" (click)="choose(entry)" />
        }
        <app-load-state [of]="subjects" />
        <footer>
          <app-choice-footer [label]="label()" (cancelled)="cancel()" (confirmed)="confirm()" />
        </footer>
      </app-drop-panel>
    }
  `,
  styles: `
    .search {
      inline-size: 100%;
      margin-block: calc((var(--touch) - var(--pill)) / 2);
      /* The campus at the end of a long name says whose figures these are: it takes a second line. */
      & > span {
        overflow: hidden;
        line-height: 1.15;
        text-align: start;
      }
    }
    .is-on {
      color: var(--accent);
    }
  `,
})
export class FixMultipleSubjectComponent {
  /** The chosen service subjects with their stores; none means no restriction. */
  readonly optionsCheckedChange = output<SubjectEntry[]>();

  protected readonly allSubjects = ALL_SUBJECTS;
  private readonly salesPoints = inject(SalesPointsService);
  protected readonly subjects = latest<void, ServiceSubjectStores[]>(() =>
    this.salesPoints.getFiltrateServiceSubjectAndStores(),
  );
  /**
   * Built anew whenever the loaded value changes, which drops all marks. Without a value the list
   * is empty and has no "不限" either.
   */
  protected readonly checkedList = linkedSignal(() => {
    const entries = (this.subjects.value() ?? []).map(
      ({ serviceSubjectId: id, serviceSubjectName: name, stores }): SubjectEntry => ({ id, name, stores }),
    );
    return withLeadingEntry(entries);
  });
  protected readonly isShown = signal(false);
  protected readonly serviceName = signal(ALL_SUBJECTS);

  constructor() {
    // The list is closed at first: what the page shows comes before it.
    void idle().then(() => this.subjects.load());
  }

  /**
   * Counted on every call: marks change inside the entries, which no signal notices, so a
   * `computed` would keep an old count.
   */
  protected label() {
    return confirmLabel(marked(this.checkedList()).length);
  }

  /**
   * Taking the last mark away leaves "不限" unmarked as well; confirming then still reports an empty
   * list, meaning no restriction.
   */
  protected choose(entry: SubjectEntry) {
    flip(this.checkedList(), entry);
  }

  /**
   * One chosen subject shows its name, three show "已选3个", none brings the first text back.
   */
  protected confirm() {
    const chosen = marked(this.checkedList());
    const many = chosen.length ? `已选${chosen.length}个` : ALL_SUBJECTS;
    this.serviceName.set(chosen.length === 1 ? chosen[0].name : many);
    this.isShown.set(false);
    this.optionsCheckedChange.emit(chosen);
  }

  /**
   * Unlike a tap beside the panel, which only hides it and keeps the marks.
   */
  protected cancel() {
    markOnly(this.checkedList());
    this.confirm();
  }
}
