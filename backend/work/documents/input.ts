/*
 * Reads notes and fixed choices from a call, refusing a required note that is blank and a choice
 * not listed.
 */
import { refuse } from '../../core/refusal.ts';
import type { Call } from '../../http/subject.ts';

export const noteIn = (call: Call) => call.text('note').trim();

export const neededNote = (call: Call) => noteIn(call) || refuse('请填写办理意见');

export function oneOf<T extends string>(call: Call, name: string, ...values: T[]): T {
  return values.find((value) => value === call.text(name)) ?? refuse(`参数 ${name} 不正确`);
}
