// The student rows of the class form.
import { spaceCardText } from '@/lib/work/courts/orderTexts';
import * as classesApi from '@/lib/work/facades/classesApi';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import type { PaymentCard } from '@/lib/work/plans/types';

import { studentRow, type ClassFormMember } from './classForm';

export interface CardScope {
  stadiumId: number | null;
  courseId: number | null;
}

let added = 0;

export const newStudentRow = () => studentRow(`new-${++added}`);

export const studentText = ({ memberId, memberName }: ClassFormMember) => memberName || `会员 ${memberId}`;

export const cardText = ({ cardId, cardName }: ClassFormMember) => cardName || `会员卡 ${cardId}`;

export const withMember = (row: ClassFormMember, member: MemberOption): ClassFormMember => ({
  ...(member.id === row.memberId ? row : studentRow(row.key)),
  memberId: member.id,
  memberName: memberLabel(member),
  memberPhone: member.phone,
});

/** The row's own card stays on offer when it can no longer pay. */
export function cardOptions(row: ClassFormMember, cards: readonly PaymentCard[]) {
  const offered = cards.map((card) => ({ value: card.id, label: card.name, hint: spaceCardText(card) }));
  if (!row.cardId || cards.some(({ id }) => id === row.cardId)) return offered;
  return [{ value: row.cardId, label: cardText(row), hint: '当前已选' }, ...offered];
}

/** The rows of a saved class come with ids only. */
export const lacksNames = (row: ClassFormMember) =>
  !!row.memberId && !!row.cardId && (!row.memberName || !row.cardName);

/** Never fails: what cannot be learnt stays empty. */
export async function lookUpNames(row: ClassFormMember, scope: CardScope): Promise<ClassFormMember> {
  const { memberId, memberName, cardName } = row;
  const { stadiumId, courseId } = scope;
  if (!memberId) return row;
  const [member, cards] = await Promise.all([
    memberName ? null : classesApi.member(memberId).catch(() => null),
    cardName || !stadiumId || !courseId
      ? []
      : classesApi.paymentCards({ memberId, stadiumId, courseId }).catch(() => []),
  ]);
  return {
    ...row,
    memberName: memberLabel(member),
    memberPhone: member?.phone ?? '',
    cardName: cards.find(({ id }) => id === row.cardId)?.name ?? '',
  };
}

/** The rows may have changed while the names were looked up: a name goes only to its own member or card. */
export const withNames = (rows: readonly ClassFormMember[], found: readonly ClassFormMember[]) =>
  rows.map((row): ClassFormMember => {
    const names = found.find(({ key, memberId }) => key === row.key && memberId === row.memberId);
    if (!names) return row;
    return {
      ...row,
      memberName: row.memberName || names.memberName,
      memberPhone: row.memberPhone || names.memberPhone,
      cardName: row.cardName || (names.cardId === row.cardId ? names.cardName : ''),
    };
  });
