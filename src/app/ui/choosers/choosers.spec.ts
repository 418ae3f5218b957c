/*
 * Drives two choosers through real clicks in the document and compares what they report and
 * whether their panel stays open. Each test appends its fixture to the body, because the tap
 * helper searches the whole document and not the fixture. The body is emptied after each test, or
 * the next one could find old rows and panels.
 */
import { TestBed } from '@angular/core/testing';
import { SalesPointsService } from '@api/sales-points.service';
import { idle } from '@core/idle';
import { of } from 'rxjs';
import { ChecklistEntry } from './checklist';
import { FilterCheckedComponent } from './filter-checked.component';
import { FixMultipleSubjectComponent } from './fix-multiple-subject.component';

/**
 * Three subjects with one store each: B has id 2 and the store "B1".
 */
const subjects = ['A', 'B', 'C'].map((name, index) => ({
  serviceSubjectId: index + 1,
  serviceSubjectName: name,
  stores: [{ storeId: index + 1, storeName: `${name}1` }],
}));

/** Taps what reads like this, wherever on the page it stands; "" is a tap beside the panel. */
async function tap(settled: () => Promise<unknown>, ...texts: string[]) {
  for (const text of texts) {
    // Searched anew for each text, since a tap may add rows or change a label. The whole text must
    // match, so "确定" doesn't find "确定(已选2个)".
    const all = [...document.querySelectorAll<HTMLElement>('app-choice-row, button')];
    const found = text
      ? all.find(element => element.textContent?.trim() === text)
      : document.querySelector('.backdrop');
    // Stops at the first text that is missing, which also makes each tap a check that the label
    // before it was right.
    if (!found) throw new Error(`Nothing reads "${text}"`);
    (found as HTMLElement).click();
    await settled();
  }
}
const panelIsOpen = () => !!document.querySelector('.panel');

afterEach(() => document.body.replaceChildren());

describe('FilterCheckedComponent', () => {
  // Each row gives `isSingle`, the taps, the reports in order, and whether the panel is still
  // open. An empty choice joins to "", so a tap beside is heard as "cancelled" and then "".
  it.each([
    ['one entry applies at once', true, ['B'], ['B'], false],
    ['several wait for "确定"', false, ['A', 'B', '确定(已选2个)'], ['A,B'], true],
    ['"不限" stands alone', false, ['A', '不限', '确定'], [''], true],
    ['a tap beside takes the restriction away', false, ['A', ''], ['cancelled', ''], true],
  ])('%s', async (_, isSingle, taps, heard, open) => {
    const fixture = TestBed.createComponent(FilterCheckedComponent<ChecklistEntry>);
    const reports: string[] = [];
    fixture.componentInstance.optionsCancleFilter.subscribe(() => reports.push('cancelled'));
    fixture.componentInstance.optionsCheckedChange.subscribe(entries =>
      reports.push(entries.map(entry => entry.name).join()),
    );
    fixture.componentRef.setInput(
      'checkedList',
      ['A', 'B', 'C'].map((name, id) => ({ id, name })),
    );
    fixture.componentRef.setInput('isSingle', isSingle);
    fixture.componentRef.setInput('isShowCheckout', true);
    document.body.append(fixture.nativeElement);
    await fixture.whenStable();
    await tap(() => fixture.whenStable(), ...taps);
    expect([reports, panelIsOpen()]).toEqual([heard, open]);
    // New entries change nothing about that.
    fixture.componentRef.setInput('checkedList', [{ id: 7, name: 'D' }]);
    await fixture.whenStable();
    expect(panelIsOpen()).toBe(open);
  });
});

describe('FixMultipleSubjectComponent', () => {
  it('hands over the chosen subjects with their stores, and forgets nothing on a tap beside the list', async () => {
    const salesPoints = { getFiltrateServiceSubjectAndStores: () => of({ code: 0, data: subjects }) };
    TestBed.configureTestingModule({ providers: [{ provide: SalesPointsService, useValue: salesPoints }] });
    const fixture = TestBed.createComponent(FixMultipleSubjectComponent);
    const reports: unknown[][] = [];
    fixture.componentInstance.optionsCheckedChange.subscribe(chosen =>
      reports.push(chosen.map(({ stores }) => stores)),
    );
    document.body.append(fixture.nativeElement);
    const settled = () => fixture.whenStable();
    // The component asks for its subjects only once the page is idle, so the test waits for that
    // before it opens the list.
    await idle();
    await settled();

    await tap(settled, '全部学校/酒店/公寓', 'A', 'C', '');
    expect([reports, panelIsOpen()]).toEqual([[], false]);
    // "确定(已选2个)" can be found only if the marks outlived the tap beside. After "取消" the button
    // must read as at first, or the last tap would throw.
    await tap(settled, '全部学校/酒店/公寓', '确定(已选2个)', '已选2个', '取消', '全部学校/酒店/公寓');
    expect(reports).toEqual([[subjects[0].stores, subjects[2].stores], []]);
  });
});
