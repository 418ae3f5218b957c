import { Directive, input, signal } from '@angular/core';

/** What the pages of both certifications do alike. */
@Directive()
export abstract class CertificationPage {
  readonly stepIndex = input<string>();
  /** Each visit begins anew: an earlier one may show photos of an application that was taken back. */
  protected readonly visits = signal<object[]>([]);

  ionViewWillEnter() {
    this.visits.set([{}]);
  }
}
