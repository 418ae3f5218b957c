/*
 * Checks how the tab strips and the tips choose, report and keep a choice when their list is
 * renewed. The first test puts three strips on one screen that writes down each report, then
 * compares that text and the marked tabs before and after a new list. The second drives the tips
 * directly through their inputs and a tap.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EasyTabComponent } from './easy-tab.component';
import { StatusTabComponent } from './status-tab.component';
import { StatusTip, StatusTipsComponent } from './status-tips.component';

/**
 * Makes entries that fit both kinds of strip: named('A', 'B') gives B the code 'B' and the number
 * 1.
 */
const named = (...names: string[]) => names.map((name, index) => ({ code: name, name, number: index }));

/** A screen that shows what its tabs report: they do so while it is being checked. */
@Component({
  selector: 'app-screen',
  imports: [EasyTabComponent, StatusTabComponent],
  template: `
    {{ heard }}
    <app-easy-tab [list]="list()" (tabChange)="hear($event.name)" />
    <app-easy-tab skipInitChange [defaultIndex]="1" [list]="list()" (tabChange)="hear($event.name)" />
    <app-status-tab [defaultIndex]="1" [list]="list()" (tabChange)="hear($event.name)" />
  `,
})
class ScreenComponent {
  readonly list = signal(named('A', 'B'));
  /**
   * A plain field, so a report shows only once the screen is checked again after it.
   */
  heard = '';
  hear(name: string) {
    this.heard += name;
  }
}

it('tabs report their first choice in order, and a new list as each of them should', async () => {
  const fixture = TestBed.createComponent(ScreenComponent);
  await fixture.whenStable();
  const shown = () => (fixture.nativeElement as HTMLElement).firstChild?.textContent?.trim();
  const chosen = () =>
    [...(fixture.nativeElement as HTMLElement).querySelectorAll('[aria-selected=true]')].map(tab =>
      tab.textContent?.trim(),
    );
  // The first strip reports A, the second marks B silently, the third reports B; its '1B' is the
  // number followed by the name.
  expect([shown(), chosen()]).toEqual(['AB', ['A', 'B', '1B']]);
  fixture.componentInstance.list.set(named('C', 'D', 'B'));
  await fixture.whenStable();
  // Only the first strip adds a report, C. The second moves its mark to D, and the third stays on
  // code 'B', whose number is now 2.
  expect([shown(), chosen()]).toEqual(['ABC', ['C', 'D', '2B']]);
});

it('the chosen tip stays active when new counts come in another order', async () => {
  const fixture = TestBed.createComponent(StatusTipsComponent);
  const count = (...list: StatusTip[]) => {
    fixture.componentRef.setInput('list', list);
    return fixture.whenStable();
  };
  const element: HTMLElement = fixture.nativeElement;
  const heard: number[] = [];
  fixture.componentInstance.tipClick.subscribe(index => heard.push(index));
  fixture.componentRef.setInput('show', true);
  await count({ tip: '离线4台', tag: 'offline' }, { tip: '未用9台', tag: 'unused' });
  element.querySelectorAll<HTMLElement>('.chip')[1].click();
  await count({ tip: '未用8台', tag: 'unused' }, { tip: '离线3台', tag: 'offline' });
  const active = element.querySelector<HTMLElement>('.chip[aria-pressed=true]');
  expect(active?.textContent?.trim()).toBe('未用8台');
  active?.click();
  // The first tap reports position 1. The renewed list has that tag at position 0, and tapping it
  // again clears the choice, hence -1.
  expect(heard).toEqual([1, -1]);
});
