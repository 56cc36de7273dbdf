import { MINUTE, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { settings } from '../../settings.ts';

type CodePurpose = 'login' | 'reset' | 'own-password';

const CODE_LIFE = 5 * MINUTE;

/** When each code that was sent runs out, by purpose and phone. */
const expiries = new Map<string, number>();

export function sendCode(purpose: CodePurpose, phone: string): void {
  expiries.set(`${purpose}:${phone}`, now() + CODE_LIFE);
  console.log(`Text message to ${phone} (${purpose}): ${settings.smsCode}`);
}

/** A code is good once, and only for what it was sent for. */
export function spendCode(purpose: CodePurpose, phone: string, code: string): void {
  const key = `${purpose}:${phone}`;
  const expiresAt = expiries.get(key) ?? refuse('请先获取验证码');
  if (expiresAt <= now()) refuse('验证码已过期，请重新获取');
  if (code !== settings.smsCode) refuse('验证码错误');
  expiries.delete(key);
}
