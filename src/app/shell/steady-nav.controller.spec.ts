/*
 * Checks that the direction "root" outlives a second call for a page that is still loading. The
 * route's component is a promise that the test resolves by hand, which keeps the first navigation
 * open until the second has begun.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular';
import { SteadyNavController } from './steady-nav.controller';

@Component({ template: '' })
class HomePage {}

it('a page that is called twice while it loads still takes the place of all others', async () => {
  let arrive: (page: typeof HomePage) => void = () => undefined;
  const home = new Promise<typeof HomePage>(resolve => (arrive = resolve));
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'home', loadComponent: () => home }]),
      { provide: NavController, useClass: SteadyNavController },
    ],
  });
  const nav = TestBed.inject(NavController);
  void nav.navigateRoot('/home');
  // A timer fires after the waiting microtasks, so the first navigation is under way before the
  // second call.
  await new Promise(resolve => setTimeout(resolve));
  const second = nav.navigateRoot('/home');
  arrive(HomePage);
  await second;
  expect(nav.consumeTransition().direction).toBe('root');
});
