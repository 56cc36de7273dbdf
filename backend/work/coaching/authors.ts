// Who wrote a review or a complaint, as far as staff may know it.

import { fileOf } from '../../core/memberFiles.ts';
import { maskedPhone, members } from '../../core/people.ts';
import { hasRight, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { isOthers } from '../members/finding.ts';

interface Authored {
  memberId: number;
  anonymous: boolean;
}

function authorOf({ business }: Acting, memberId: number) {
  const file = fileOf(memberId, business.id);
  const { nickname, phone } = members.need(memberId);
  return { file: file?.state === 'deleted' ? undefined : file, name: file?.name || nickname, phone };
}

/** Lists mask the number. A detail gives it to those who may read the member's file. */
export function authorToWire(acting: Acting, { memberId, anonymous }: Authored, inDetail = false) {
  if (anonymous) return { anonymous };
  const { file, name, phone } = authorOf(acting, memberId);
  const full =
    inDetail &&
    acting.portal !== 'coach' &&
    hasRight(acting, 'members.view', 'member:profile:view') &&
    !(file && isOthers(acting, file));
  return {
    anonymous,
    memberId: file?.id,
    memberName: name,
    memberPhone: full ? phone : maskedPhone(phone),
    memberPhoneFull: full,
  };
}

/** A search never finds what was written anonymously: that would tell who wrote it. */
export function isByWhomAsked(acting: Acting, { memberId, anonymous }: Authored, keyword: string): boolean {
  if (!keyword) return true;
  const { name, phone } = authorOf(acting, memberId);
  return !anonymous && (name.includes(keyword) || phone.includes(keyword));
}

/** These two lists name their days `start` and `end`. */
export const writtenScopeOf = (call: Call) =>
  scopeOf(call, { from: call.text('start') || undefined, to: call.text('end') || undefined });
