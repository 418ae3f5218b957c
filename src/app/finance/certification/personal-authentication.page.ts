/*
 * Sets up the shared certification flow for a person: type 0, two text fields and two photos. The
 * inherited visits rebuild the flow on each entry. Unlike the company page it sets replaced, so
 * starting anew takes this page's place in the history.
 */
import { Component } from '@angular/core';
import type { CertificatePhoto } from '@api/certification.records';
import { CertificationFlowComponent, type IdentityField } from './certification-flow.component';
import { CertificationPage } from './certification-page';

/** The certification of a person. */
@Component({
  selector: 'app-personal-authentication',
  imports: [CertificationFlowComponent],
  template: `
    @for (visit of visits(); track visit) {
      <app-certification-flow
        title="身份认证"
        [type]="0"
        [fields]="fields"
        [photos]="photos"
        [stepIndex]="stepIndex()"
        [replaced]="true"
      />
    }
  `,
})
export class PersonalAuthenticationPage extends CertificationPage {
  protected readonly fields: IdentityField[] = [
    { key: 'name', label: '姓名', maxlength: 10, placeholder: '您的真实姓名', missing: '请输入姓名' },
    {
      key: 'idNumber',
      label: '身份证号',
      maxlength: 18,
      placeholder: '真实身份证号',
      missing: '请输入身份证',
    },
  ];
  /**
   * The flow builds its photo frames from this list, in this order, so a type left out here gets
   * no frame.
   */
  protected readonly photos: CertificatePhoto[] = ['idNumberPicFront', 'idNumberPicBack'];
}
