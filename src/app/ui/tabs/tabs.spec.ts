import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EasyTabComponent } from './easy-tab.component';
import { StatusTabComponent } from './status-tab.component';
import { StatusTip, StatusTipsComponent } from './status-tips.component';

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
  expect([shown(), chosen()]).toEqual(['AB', ['A', 'B', '1B']]);
  fixture.componentInstance.list.set(named('C', 'D', 'B'));
  await fixture.whenStable();
  expect([shown(), chosen()]).toEqual(['ABC', ['C', 'D', '2B']]);
});

it.each<[string, StatusTip[], string | undefined]>([
  ['the tip in its place', [{ tip: '离线3台' }, { tip: '未用8台' }], '未用8台'],
  [
    'the tip of its tag',
    [
      { tip: '未用8台', tag: 'unused' },
      { tip: '离线3台', tag: 'offline' },
    ],
    '未用8台',
  ],
])('new counts keep %s active', async (_, counted, active) => {
  const first = [{ tip: '离线4台' }, { tip: '未用9台', tag: counted[0].tag }];
  const fixture = TestBed.createComponent(StatusTipsComponent);
  fixture.componentRef.setInput('show', true);
  fixture.componentRef.setInput('list', first);
  await fixture.whenStable();
  const element: HTMLElement = fixture.nativeElement;
  element.querySelectorAll<HTMLElement>('.chip')[1].click();
  fixture.componentRef.setInput('list', counted);
  await fixture.whenStable();
  expect(element.querySelector('.chip[aria-pressed=true]')?.textContent?.trim()).toBe(active);
});
