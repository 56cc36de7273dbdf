/*
 * Checks a new phone number for a member and carries out the change, alone or together with a
 * merge of two members. The plain change is tried first, and its null answer means the number is
 * held by another member, so that a merge mode has to be chosen. The merge path looks that holder
 * up again, turns the mode into a direction, and joins the two files before it touches the number.
 */
import { Unconfirmed } from '@/lib/http/refusal';
import { forThisPlace } from '@/lib/http/workSender';
import { errorText } from '@/lib/load/errorText';
import * as membersApi from '@/lib/work/facades/membersApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { PHONE_RULE } from '@/lib/work/leads/phone';

/** Which member stays when the new number is somebody else's. */
export const MERGE_MODE = { none: 0, keepCurrent: 1, keepOther: 2 } as const;

interface PhoneChange {
  memberId: number;
  newPhone: string;
  remark: string;
}

/**
 * Gives the first failing check only, in the order of the form: number, then remark. Null means
 * the change may be sent.
 */
export function phoneChangeError(
  newPhone: string,
  oldPhone: string | undefined,
  remark: string,
): string | null {
  const phone = newPhone.trim();
  if (!phone) return '请输入新手机号码';
  if (!PHONE_RULE.test(phone)) return '请输入正确的手机号码';
  if (phone === oldPhone) return '新手机号码不能和原手机号码相同';
  return remark.trim() ? null : '请输入备注';
}

/**
 * Every mode but keepCurrent takes the second branch. With member 7 open and 9 holding the number,
 * keepCurrent merges 9 into 7, and keepOther merges 7 into 9.
 */
export const mergeDirection = (mode: number, currentId: number, otherId: number) =>
  mode === MERGE_MODE.keepCurrent
    ? { fromId: otherId, toId: currentId }
    : { fromId: currentId, toId: otherId };

export const mergeQuestion = (mode: number, phone: string) => ({
  title: '确认合并账号',
  message:
    mode === MERGE_MODE.keepCurrent
      ? `把手机号 ${phone} 的会员并入当前会员，并把当前会员的手机号改为 ${phone}。合并后不能撤销。`
      : `把当前会员并入手机号 ${phone} 的会员，当前会员档案作废。合并后不能撤销。`,
  confirmText: '确定合并',
  destructive: true,
});

async function send(change: PhoneChange): Promise<string> {
  const { memberId, ...body } = change;
  const { pendingReview } = await membersApi.changePhone(memberId, body);
  return pendingReview ? '已提交，等待审核；可在「会员操作记录」查看进度。' : '手机号码已修改。';
}

/**
 * A number held by the member itself counts as free, so a failure there is not taken for a chance
 * to merge.
 */
async function otherHolder({ memberId, newPhone }: PhoneChange) {
  const holder = await salesApi.memberByPhone(newPhone);
  return holder?.id === memberId ? null : holder;
}

/** Answers what to tell staff; null when the number is another member's, with whom a merge is possible. */
export async function changePhoneOnly(change: PhoneChange): Promise<string | null> {
  try {
    // The await matters: without it a rejected send would skip the catch below.
    return await send(change);
  } catch (error) {
    // A failed lookup becomes null, so staff are told why the change failed and not why the lookup
    // did.
    if (await otherHolder(change).catch(() => null)) return null;
    throw error;
  }
}

/** A merge cannot be undone, so whatever fails after it is told as part of a success. */
export async function mergeAndChangePhone(change: PhoneChange, mode: number): Promise<string> {
  const holder = await forThisPlace(otherHolder(change));
  if (!holder) return send(change);
  if (holder.outOfOwnership || holder.outOfScope) {
    throw new Error('新号码对应的会员不在您的门店或归属范围内，不能合并，请联系负责人处理。');
  }
  const { fromId, toId } = mergeDirection(mode, change.memberId, holder.id);
  await membersApi.mergeMembers(fromId, toId);
  // The surviving member already has the new number, so there is nothing left to change.
  if (mode === MERGE_MODE.keepOther) return '账号已合并，当前会员的卡和记录已并入新号码的会员。';
  // Sent only after the merge, because until then the number belongs to the other member.
  return send(change).then(
    (outcome) => `账号已合并。${outcome}`,
    (error: unknown) =>
      `账号已合并，但改号${error instanceof Unconfirmed ? '的结果待确认' : '没有成功'}：${errorText(error, '请稍后在本页重新提交改号')}`,
  );
}
