import type { Api } from './api';
import { refuse } from './refuse';
import { sameId } from './rows';
import { Dice, type World } from './world';

const VALID_MS = 10 * 60_000;

/** The codes that were sent by SMS: one for each mobile, good for ten minutes. */
export class SmsCodes {
  private readonly dice = new Dice('sms codes');
  private readonly sent = new Map<string, { code: string; until: number }>();

  constructor(private readonly world: World) {}

  /** Sends a new code, always of four digits; the one before it is void. */
  send(mobile: string) {
    const code = String(this.dice.number(1000, 9999));
    this.sent.set(mobile, { code, until: this.world.now() + VALID_MS });
    return code;
  }

  /** The code that this mobile holds now. */
  of(mobile: string) {
    return this.sent.get(mobile)?.code;
  }

  /** Refuses a request that does not carry the code of this mobile. The code stays good: more may follow. */
  confirm(mobile: string, code: unknown) {
    const sent = this.sent.get(mobile);
    if (!sent) refuse('请先获取验证码', 1101);
    if (!sameId(sent.code, code)) refuse('验证码错误', 1102);
    if (sent.until < this.world.now()) refuse('验证码已过期，请重新获取', 1103);
  }

  /** The same, and uses the code up. */
  check(mobile: string, code: unknown) {
    this.confirm(mobile, code);
    this.sent.delete(mobile);
  }
}

export function checkMobile(mobile: string) {
  if (!/^1\d{10}$/.test(mobile)) refuse('请输入正确的手机号');
}

export function smsCodes(api: Api, world: World) {
  api.post<{ mobile: string }>('user/captcha', { open: true, needs: ['mobile'] }, ({ mobile }) => {
    checkMobile(mobile);
    world.say(`短信验证码 ${mobile}: ${world.the(SmsCodes).send(mobile)}`);
  });
}
