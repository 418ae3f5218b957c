import type { Page } from '@playwright/test';
import type { PermissionKey } from '../src/app/native/permission';
import type { PhoneAnswer, Phone as PlayedPhone } from '../src/app/native/stand-ins/phone';

/** The smallest JPEG. */
const PHOTO =
  '/9j/4AAQSkZJRgABAQEASABIAAD/2wBDAP//////////////////////////////////////////////////////////////////////////////////////wgALCAABAAEBAREA/8QAFBABAAAAAAAAAAAAAAAAAAAAAP/aAAgBAQABPxA=';

/**
 * The phone that the browser plays for the running app. A call without a prepared answer opens a sheet,
 * which a journey can use as a person does. What has to stand before the app starts goes into the page first:
 * `page.addInitScript(() => (window.phone = { answers: { 'ZelmorSplashPlugin.hide': ['silence'] } }))`.
 */
export class Phone {
  constructor(private readonly page: Page) {}

  /** What a plugin answers next: a record, `{ reject: '…' }` or 'silence'. Each serves once. */
  async answers(call: string, ...answers: PhoneAnswer[]) {
    await this.ready();
    await this.page.evaluate(([name, list]) => (window.phone!.answers![name] ??= []).push(...list), [
      call,
      answers,
    ] as const);
  }

  /** The next picture that it takes. */
  photographs() {
    return this.answers('ZelmorCameraPlugin.getImage', { errorCode: '0', result: { content: PHOTO } });
  }

  /** What the next scans read. */
  scans(...codes: string[]) {
    const answers = codes.map(content => ({ errorCode: '0', result: { content } }));
    return this.answers('ZelmorQRCodePlugin.scanQRCode', ...answers);
  }

  /** Switches Bluetooth, location or a right of the app on or off; what is not named is on. */
  async allows(permissions: Partial<Record<PermissionKey, boolean>>) {
    await this.ready();
    await this.page.evaluate(record => (window.phone!.permissions = record), permissions);
  }

  /** Lets the devices around behave badly over Bluetooth, or well again. */
  async devicesAre(behaviour: PlayedPhone['devices']) {
    await this.ready();
    await this.page.evaluate(value => (window.phone!.devices = value), behaviour);
  }

  /** What the app handed to a call so far: `calls('ZelmorSharePlugin.openSharePlatform')`. */
  async calls(call: string) {
    await this.ready();
    const calls = await this.page.evaluate(() => window.phone!.calls!);
    return calls.filter(it => it.call === call).map(it => it.options);
  }

  async emits(plugin: string, event: string, data?: unknown) {
    await this.ready();
    await this.page.evaluate(([name, what, record]) => window.phone!.emit!(name, what, record), [
      plugin,
      event,
      data,
    ] as const);
  }

  async pressBack() {
    await this.ready();
    await this.page.evaluate(() => window.phone!.pressBack!());
  }

  private ready() {
    return this.page.waitForFunction(() => !!window.phone?.calls);
  }
}
