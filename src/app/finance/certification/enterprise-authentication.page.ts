/*
 * Sets up the shared certification flow for a company: type 1, five text fields and three photos.
 * The base class puts a new object into visits on each entry, and the loop tracks by that object,
 * so the flow is built anew with empty inputs. Before the first entry the list is empty and
 * nothing is drawn.
 */
import { Component } from '@angular/core';
import type { CertificatePhoto } from '@api/certification.records';
import { CertificationFlowComponent, type IdentityField } from './certification-flow.component';
import { CertificationPage } from './certification-page';

const asOnLicence = { placeholder: '请按照营业执照填写', missing: '请按照营业执照填写' };

/** The certification of a company by its business licence. */
@Component({
  selector: 'app-enterprise-authentication',
  imports: [CertificationFlowComponent],
  template: `
    @for (visit of visits(); track visit) {
      <app-certification-flow
        title="企业认证"
        [type]="1"
        [fields]="fields"
        [photos]="photos"
        [stepIndex]="stepIndex()"
      />
    }
  `,
})
export class EnterpriseAuthenticationPage extends CertificationPage {
  /**
   * The order counts: the flow reports the first empty field it finds. In the last entry the
   * placeholder stands after the spread and so replaces the shared one, while the shared message
   * stays.
   */
  protected readonly fields: IdentityField[] = [
    { key: 'corpName', label: '企业名称', maxlength: 30, ...asOnLicence },
    { key: 'corpCode', label: '统一社会信用代码', maxlength: 30, ...asOnLicence },
    { key: 'name', label: '法人代表', maxlength: 30, ...asOnLicence },
    { key: 'idNumber', label: '法人身份证', maxlength: 18, ...asOnLicence },
    { key: 'corpCity', label: '企业注册地区', maxlength: 20, ...asOnLicence, placeholder: '请填写' },
  ];
  protected readonly photos: CertificatePhoto[] = ['licencePic', 'idNumberPicFront', 'idNumberPicBack'];
}
