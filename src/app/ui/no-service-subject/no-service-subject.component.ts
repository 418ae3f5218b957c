import { booleanAttribute, Component, input, output } from '@angular/core';
import type { ServiceSubjectStores, StoreBusiness, StoreEntry } from '@api/sales-points.records';
import { CheckPermissionDirective } from '../directives/check-permission.directive';
import { IconComponent } from '../icons/icon.component';

const BUSINESS_NAMES: Partial<Record<StoreBusiness, string>> = {
  washer: '洗烘',
  controlBox: '电源控制器',
  water: '饮水',
  showerRoom: '入户淋浴',
  showerPublic: '公共淋浴',
};

/** For an operator who has no store to bind a device to: leads to a new service subject, a new store, or one to change. */
@Component({
  selector: 'app-no-service-subject',
  imports: [CheckPermissionDirective, IconComponent],
  templateUrl: './no-service-subject.component.html',
  styles: `
    :host {
      display: block;
      max-block-size: 41.25rem;
      overflow-y: auto;
    }
    h2 {
      padding-block: var(--s8);
      font-size: var(--title);
    }
    h3 {
      padding-block: var(--s12) var(--s4);
      font-weight: var(--strong);
    }
    .row > :first-child {
      flex: 1;
      color: var(--ink);
    }
    .row > .new {
      color: var(--warn);
    }
  `,
})
export class NoServiceSubjectComponent {
  readonly serviceSubjectAndStoresList = input<ServiceSubjectStores[]>([]);
  /** The business that a store must run: one that does not is marked. */
  readonly type = input<StoreBusiness>('showerPublic');
  /** Stands after every store in place of that mark; nothing does when empty. */
  readonly tip = input<string>();
  /** Offers another store also to service subjects that have some. */
  readonly offersAnother = input(true, { transform: booleanAttribute });

  readonly goAddSubjectClick = output<void>();
  readonly changeStoreClick = output<{ itemChild: ServiceSubjectStores; item: StoreEntry }>();
  readonly addStoreClick = output<{ itemChild: ServiceSubjectStores }>();

  protected markOf(store: StoreEntry) {
    const tip = this.tip();
    if (tip !== undefined) return tip && `(${tip})`;
    return store.businessType?.[this.type()] ? '' : `(未开通${BUSINESS_NAMES[this.type()] ?? ''}业务)`;
  }
}
