import { Directive, input, signal } from '@angular/core';

/** What the pages of both certifications do alike: each time they open they begin at the step of their address. */
@Directive()
export abstract class CertificationPage {
  readonly stepIndex = input<string>();
  protected readonly step = signal(0);

  ionViewWillEnter() {
    this.step.set(Number(this.stepIndex()) || 0);
  }
}
