/*
 * Lists the functions that home does not already cover, in permitted groups, and keeps the group
 * headings in step with the scrolling. Three JSON files feed it: the groups with their codes, the
 * catalogue that turns codes into entries, and the codes to leave out. Scrolling sets the reached
 * group, from which the active one is derived. Positions are measured in the DOM, so each group's
 * element must carry the group's code as its id.
 */
import { Component, computed, ElementRef, inject, input, signal, viewChild } from '@angular/core';
import catalogue from '@assets/data/customMenuV2.json';
import groups from '@assets/data/customMenuConfig.json';
import coveredByHome from '@assets/data/customMenuDefaultConfig.json';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { PermissionService } from '@core/permission.service';
import { IonContent } from '@ionic/angular';
import { settings } from '@settings';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { MenuSheetComponent } from '@ui/menu/menu-sheet.component';
import { MenuService } from '@ui/menu/menu.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

const SCROLL_MS = 300;

/** Every function that the home tab has no shortcut for, by group. */
@Component({
  selector: 'app-function-center',
  imports: [
    DataBuriedPointDirective,
    IconfontPipe,
    IonContent,
    IconComponent,
    MenuSheetComponent,
    NavHeaderComponent,
  ],
  templateUrl: './function-center.page.html',
  styleUrl: './function-center.page.css',
})
export class FunctionCenterPage {
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly menu = inject(MenuService);
  private readonly permissions = inject(PermissionService);
  private readonly browser = inject(InAppBrowserService);

  /** It is the page of a tab, not one that was opened. */
  readonly isTab = input(false);

  /**
   * Permission is checked twice, for the group and then for its entries. Groups left without
   * entries go last, since only then is it known what remains.
   */
  protected readonly groups = computed(() =>
    groups
      .filter(({ permission }) => this.permissions.checkPermission(permission))
      .map(({ code, name, config }) => ({ code, name, entries: this.menu.permitted(entriesOf(config)) }))
      .filter(({ entries }) => entries.length),
  );
  private readonly reached = signal('');
  /**
   * Falls back to the first group when none has been reached, or when the reached one is no longer
   * permitted.
   */
  protected readonly active = computed(() => {
    const codes = this.groups().map(({ code }) => code);
    return codes.includes(this.reached()) ? this.reached() : codes[0];
  });

  private readonly content = viewChild.required(IonContent);
  private readonly sheet = viewChild.required(MenuSheetComponent);

  /** The group whose entries stand at the top edge is the active one. */
  protected followScroll() {
    const edge = this.topOf('ion-content');
    // With the edge at 100 and groups at -300, 80 and 420, the first two have passed and the
    // second is active. This relies on the groups standing on the page in list order.
    const passed = this.groups().filter(({ code }) => this.topOf(`#${code}`) < edge);
    this.reached.set(passed.at(-1)?.code ?? '');
  }

  protected async scrollTo(code: string) {
    const scroller = await this.content().getScrollElement();
    // Both positions are relative to the window, so their difference is the way still to go. With
    // the entries at 450, the edge at 100 and 200 already scrolled, the target is 550.
    const way = this.topOf(`#${code} > .icons`) - this.topOf('ion-content');
    await this.content().scrollToPoint(0, scroller.scrollTop + way, SCROLL_MS);
  }

  protected open(entry: MenuEntry) {
    if (entry.code === 'help') void this.browser.createBrowser(settings.helpHome);
    else this.sheet().tap(entry);
  }

  private topOf(selector: string) {
    return this.element.querySelector(selector)?.getBoundingClientRect().top ?? 0;
  }
}

/**
 * Keeps the order of the given codes. A code missing from the catalogue yields nothing, and one
 * listed there twice yields its first entry.
 */
function entriesOf(codes: string[]) {
  return codes
    .filter(code => !coveredByHome.includes(code))
    .flatMap((code): MenuEntry[] => catalogue.filter(entry => entry.code === code).slice(0, 1));
}
