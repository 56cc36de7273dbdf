/*
 * Saves an edited member in two steps and sums up both in one answer for staff. The changed fields
 * go first, and their reply may tell of cards and trials that followed a new source channel. The
 * tags come second, and an ordinary failure there turns into text beside what was already saved.
 */
import { joined } from '@/lib/format/text';
import { NotSentAgain, Unconfirmed } from '@/lib/http/refusal';
import { forThisPlace } from '@/lib/http/workSender';
import { errorText } from '@/lib/load/errorText';
import { listOver } from '@/lib/load/listOver';
import * as membersApi from '@/lib/work/facades/membersApi';
import { channelCascadeMessage, type ChannelCascade } from '@/lib/work/operations/channelChange';

import { changesFields, type MemberChange } from './form';

function cascadeText(cascade: ChannelCascade): string {
  const locked = cascade.lockedCards.map(({ name, period }) => `${name}（${period}）`).join('、');
  return `来源渠道${channelCascadeMessage(cascade)}。${locked && `未改的卡：${locked}。`}`;
}

/**
 * Answers an empty text on success, otherwise the reason. The tags are read anew before writing,
 * so that the list sent is worked out from the present ones as well as from those shown and
 * chosen.
 */
async function saveTags(id: number, shown: number[], typed: number[]): Promise<string> {
  try {
    const now = (await forThisPlace(membersApi.memberTags(id))).map((tag) => tag.id);
    await membersApi.setMemberTags(id, listOver(now, shown, typed));
    return '';
  } catch (error) {
    // These two are passed on as errors, so saveMember rejects with them instead of reporting a
    // plain tag failure.
    if (error instanceof Unconfirmed || error instanceof NotSentAgain) throw error;
    return `会员标签没有保存：${errorText(error, '请稍后重试')}`;
  }
}

/** The fields, then the tags. Failing tags do not undo the fields, so they are part of the answer. */
export async function saveMember(id: number, change: MemberChange, shownTags: number[]) {
  // A failure here ends the save before the tags are touched. Null means no fields changed or no
  // cascade came back.
  const cascade = changesFields(change) ? await membersApi.updateMember(id, change.patch) : null;
  // Absent tagIds leave the tags alone, while an empty list is still a change and is sent.
  const tagFailure = change.tagIds ? await saveTags(id, shownTags, change.tagIds) : '';
  return {
    title: tagFailure && !changesFields(change) ? '保存失败' : '修改成功',
    message: joined([cascade && cascadeText(cascade), tagFailure], '\n'),
    isComplete: !tagFailure,
  };
}
