import { Directive, input, viewChild } from '@angular/core';
import { CertificationFlowComponent } from './certification-flow.component';

/** What the pages of both certifications do alike: hand on the step of their address, and wake their steps up. */
@Directive()
export abstract class CertificationPage {
  readonly stepIndex = input<string>();
  private readonly flow = viewChild.required(CertificationFlowComponent);
  private isOpen = false;

  ionViewWillEnter() {
    if (this.isOpen) this.flow().resume();
    this.isOpen = true;
  }
}
