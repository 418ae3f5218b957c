/*
 * Asks the platform for a questionnaire as soon as the component is created, walks the operator
 * through its questions and writes the finished answers to the log. The content signal holds what
 * the platform sent, and answers holds one entry per question, so one index serves a question, its
 * answer and its slide alike. Each choice or remark replaces an entry in answers, and moving past
 * the last question submits. The submitted flag lets that happen once.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { HomeApiService } from '@api/home-api.service';
import type { Question, Questionnaire } from '@api/home.records';
import { LogService } from '@core/log.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { SlidesComponent } from '@ui/slides/slides.component';

interface Answer {
  /** Positions in the question's options. */
  chosen: number[];
  /**
   * A remark alone, with nothing chosen, is enough for a question to count as answered.
   */
  remark: string;
}

/** Set once a questionnaire has been offered on this phone: nobody is asked twice. */
const OFFERED_KEY = 'questionnaireVersion';

/** The brand survey: offers itself in a bottom sheet when the platform has one, a question at a time. */
@Component({
  selector: 'app-questionnaire',
  imports: [IconComponent, NorvubuttonComponent, PopupCustomComponent, SlidesComponent],
  templateUrl: './questionnaire.component.html',
  styleUrl: './questionnaire.component.css',
})
export class QuestionnaireComponent {
  private readonly api = inject(HomeApiService);
  private readonly storage = inject(StorageService);
  private readonly log = inject(LogService);
  private readonly toast = inject(ToastService);

  protected readonly content = signal<Questionnaire | undefined>(undefined);
  protected readonly questions = computed(() => this.content()?.list ?? []);
  protected readonly answers = signal<Answer[]>([]);
  protected readonly shown = signal(false);
  protected readonly submitted = signal(false);
  private readonly slides = viewChild(SlidesComponent);

  constructor() {
    void this.offer();
  }

  /**
   * A single choice replaces the old one and moves on at once, while a multiple choice stays on
   * the slide for further taps.
   */
  protected choose(question: Question, index: number, option: number) {
    const { chosen } = this.answers()[index];
    if (question.isMultiple) {
      const others = chosen.filter(other => other !== option);
      // Toggles the option. With [0, 2] chosen, tapping 2 leaves [0], which is shorter and is
      // kept; tapping 1 removes nothing, so 1 is appended and gives [0, 2, 1].
      this.answer(index, { chosen: others.length < chosen.length ? others : [...chosen, option] });
    } else {
      this.answer(index, { chosen: [option] });
      this.goOn(index);
    }
  }

  protected answer(index: number, change: Partial<Answer>) {
    // Builds a new array, so the signal notices the change. Array.with throws a RangeError for an
    // index outside the array, which is why offer() has to fill in a blank answer per question
    // first.
    this.answers.update(answers => answers.with(index, { ...answers[index], ...change }));
  }

  /** Shows the next question; after the last one the answers are sent. */
  protected goOn(index: number) {
    // Indexes count from 0: of three questions, 0 and 1 lead to the next slide and 2 submits.
    if (index < this.questions().length - 1) this.slides()?.goTo(index + 1);
    else this.submit();
  }

  private submit() {
    if (this.submitted()) return;
    // Finds the first unanswered question, so the operator is sent back to the earliest gap.
    const missing = this.answers().findIndex(({ chosen, remark }) => !chosen.length && !remark);
    if (missing >= 0) {
      this.toast.showToast('请填写完整');
      this.slides()?.goTo(missing);
      return;
    }
    const result = this.answers().map(({ chosen, remark }, questionIndex) => {
      // Filtering the options rather than mapping the chosen positions puts the values in the
      // order of the options, whatever the order of the taps: [2, 0] yields the values of options
      // 0 and 2.
      const options = this.questions()[questionIndex].options.filter((_, option) => chosen.includes(option));
      return { questionIndex, answer: options.map(({ value }) => value), remark };
    });
    this.log.log({ name: '提交问卷-提交', result });
    this.submitted.set(true);
    // One past the last question's index, so the slide that follows the questions comes into view.
    this.slides()?.goTo(this.questions().length);
  }

  private async offer() {
    if (this.storage.getItem(OFFERED_KEY)) return;
    // A failed request counts as no questionnaire: the key stays unset, and the next creation of
    // the component asks again.
    const content = await this.api.getQuestionnaireConfig().catch(() => undefined);
    if (!content?.version) return;
    this.answers.set((content.list ?? []).map(() => ({ chosen: [], remark: '' })));
    this.content.set(content);
    // Stored before the sheet is shown, so closing it without an answer counts as having been
    // offered.
    this.storage.setItem(OFFERED_KEY, content.version);
    this.log.log({ name: '提交问卷-曝光' });
    // The sheet rises once it stands on the page.
    setTimeout(() => this.shown.set(true));
  }
}
