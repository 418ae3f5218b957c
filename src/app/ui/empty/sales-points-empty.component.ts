import { Component } from '@angular/core';

/** Greets a franchisee without any service subject, and explains how subjects and stores belong together. */
@Component({
  selector: 'app-sales-points-empty',
  template: `
    <section class="empty">
      <img src="assets/images/abnormal.png" alt="" />
      <p><b>空空如也</b></p>
      <p>快去创建第一个学校/酒店/公寓吧～</p>
    </section>
    <section class="card">
      <div class="level">
        <img src="assets/images/sales_icon_tip.png" alt="" />
        <p><b>学校/酒店/公寓</b><span>承载所有营业点的主体，例如学校、公寓</span></p>
      </div>
      <div class="level">
        <img src="assets/images/sales_icon_relation.png" alt="" />
        <p><b>营业点</b><span>同一学校/酒店/公寓下存在多个不同营业点来经营Norvu自助服务</span></p>
      </div>
      <img class="diagram" src="assets/images/subjectRelation.png" alt="" />
    </section>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    .level {
      display: flex;
      align-items: start;
      gap: var(--s12);
      padding-block: var(--s12);
      & > img {
        flex: none;
        inline-size: var(--touch);
        block-size: var(--touch);
      }
      & b,
      & span {
        display: block;
      }
      & span {
        color: var(--ink-2);
        font-size: var(--note);
      }
    }
    .diagram {
      display: block;
      inline-size: 100%;
      padding-block: var(--s8) var(--s16);
    }
  `,
})
export class SalesPointsEmptyComponent {}
