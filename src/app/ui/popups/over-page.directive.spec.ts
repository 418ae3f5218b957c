/*
 * Checks that a tap on lifted content is reported under the name of the header that its template
 * put it in. Once lifted, the button is no longer inside that header, so the tap can't bubble up
 * to it and `OverPageDirective` has to report it.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LogService } from '@core/log.service';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { OverPageDirective } from './over-page.directive';

@Component({
  selector: 'app-screen',
  imports: [DataBuriedPointDirective, OverPageDirective],
  template: `
    <header appDataBuriedPoint="洗烘列表-筛选">
      <div appOverPage><button type="button">确定</button></div>
    </header>
  `,
})
class ScreenComponent {}

it('reports a tap over the page once, under the name of the element that has drawn it there', async () => {
  const log = { franchiseeEvent: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: LogService, useValue: log }] });
  const app = document.body.appendChild(document.createElement('ion-app'));
  const screen = TestBed.createComponent(ScreenComponent).nativeElement as HTMLElement;
  app.appendChild(document.createElement('ion-router-outlet')).append(screen);
  // The lift waits for an animation frame; an empty header shows that it has happened.
  await vi.waitFor(() => expect(screen.querySelector('header')?.children).toHaveLength(0));

  screen.querySelector('button')!.click();
  // Comparing the whole list of calls also fails on a second report.
  expect(log.franchiseeEvent.mock.calls).toEqual([['点击按钮', { name: '洗烘列表-筛选' }]]);
  app.remove();
});
