// Invitations that staff forward: the copy, which a table writes in place of a model, and the tracked link.

import { refuse } from '../../core/refusal.ts';
import { hasRight, requireStaff, requireStore, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { lessons } from '../../platform/course/records.ts';
import { storePlays } from '../../platform/groupplay/storePlays.ts';
import { INVITE_TYPES } from '../../platform/share/invites.ts';
import { inviteUrlOf } from './inviteLinks.ts';

const CHANNELS = ['wechat', 'moments', 'xiaohongshu', 'douyin', 'app_post', 'copy'];

/**
 * Holds the records for every invitation type except `venue`, which has no session to look up.
 */
const SESSIONS = { course: lessons, 'group-play': storePlays };

const PITCH = {
  course: {
    hook: '想把动作练扎实的看过来',
    body: '教练手把手纠正动作',
    tags: '#运动打卡 #零基础入门',
  },
  'group-play': {
    hook: '缺搭子的看过来',
    body: '一个人来也能打，现场帮你配好队友',
    tags: '#找搭子 #下班运动',
  },
  venue: { hook: '想打球的看过来', body: '场地空着，约上朋友就能开打', tags: '#宝藏球馆 #周末去哪儿' },
};

/** Staff who see the lessons, the plays or the courts may invite customers. */
function requireInviter(call: Call): Acting {
  // Any one of the three rights is enough, and it opens both routes for every type of invitation.
  const acting = requireStaff(call);
  const may =
    hasRight(acting, '/schedules', 'edu:schedule:view') ||
    hasRight(acting, '/plays', 'play:play:view') ||
    hasRight(acting, 'space_booking.view', 'space:book');
  return may ? acting : refuse('没有操作权限', 403);
}

/**
 * Returns the matching constant instead of the caller's text, so the result can safely index
 * `PITCH` and `SESSIONS`.
 */
const kindOf = (text: string) => INVITE_TYPES.find((type) => type === text) ?? refuse('邀约类型不正确');

/**
 * Only the kind, the title and the style are required. Whatever else is left empty disappears from
 * the text together with its label and separator.
 */
function writeCopy(call: Call): string {
  const { hook, body, tags } = PITCH[kindOf(call.text('kind'))];
  const title = call.text('title').trim() || refuse('缺少邀约内容');
  const when = call.text('when');
  const place = call.text('stadiumName');
  const price = call.text('priceText');
  // Without a positive number of places the sentence is left out, so the copy never says that 0
  // are left.
  const room = call.int('vacancy') > 0 ? `还剩 ${call.int('vacancy')} 个名额` : '';
  const line = (parts: string[], separator: string) => parts.filter(Boolean).join(separator);

  switch (call.text('style')) {
    case 'xiaohongshu':
      return line(
        [
          `${hook}｜${title}`,
          body,
          when && `时间：${when}`,
          place && `地点：${place}`,
          price && `费用：${price}`,
          room,
          tags,
        ],
        '\n',
      );
    case 'wechat':
      // The nested join treats time and place as one part. With only a time given, the greeting
      // goes from the time straight to the title, without stray commas.
      return `你好呀，${line([line([when, place], ' '), `给你留意到「${title}」`, price, room], '，')}。${body}，想来的话点链接就能预约。`;
    case 'moments':
      return line(
        [`${title}，${body}。`, line([when, place, price, room], ' · '), '点链接预约，球场见！'],
        '\n',
      );
    default:
      return refuse('文案风格不正确');
  }
}

export const inviteRoutes: Routes = {
  'POST /api/workbench/invite-copy'(call) {
    requireInviter(call);
    return { text: writeCopy(call) };
  },

  'POST /api/workbench/invite-link'(call) {
    const acting = requireInviter(call);
    const type = kindOf(call.text('type'));
    const channel = call.text('channel');
    // The store is checked against the person's reach first, and its id is then used for both the
    // lookup and the link.
    const stadiumId = requireStore(acting, call.int('stadiumId')).id;
    if (!CHANNELS.includes(channel)) refuse('分享渠道不正确');
    // A venue is identified by its store, so an id sent along is ignored. A session must take
    // place at the chosen store, or `need` does not accept it.
    const id =
      type === 'venue'
        ? stadiumId
        : SESSIONS[type].need(call.int('id'), ({ storeId }) => storeId === stadiumId).id;
    // The sender is taken from the signed-in person and never from the body, so nobody can have
    // bookings credited to a colleague.
    return { url: inviteUrlOf({ type, stadiumId, id, channel }, acting.staff.id) };
  },
};
