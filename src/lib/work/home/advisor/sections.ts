// The sections of an advisor's day, and where their rows lead.
import { serverDate } from '@/lib/http/serverClock';
import { colors } from '@/lib/theme/tokens';
import { CARD_STATE } from '@/lib/work/cards/labels';
import {
  absoluteShareUrl,
  withoutInviteToken,
  type InviteContent,
  type InviteKind,
} from '@/lib/work/home/invite';
import type { SalesTodayRow, SalesTodaySection } from '@/lib/work/home/today';
import { humanDate } from '@/lib/work/kit/dates';

import { totalOf } from './results';

const { primary, teal, amber, accent, violet, inkSecondary } = colors;

export const MOST_SECTION_ROWS = 60;

/**
 * Shared with the follow-up entry of the home menu, so both open the same list.
 */
export const DUE_LEADS_ROUTE = '/work/sales/customers?scope=mine&todo=1';

const OWN_LEADS_ROUTE = '/work/sales/customers?scope=mine';

/**
 * The sections of today's work, with the labels to use until the reply brings its own. All other sections are invite
 * tasks.
 */
export const WORK_SECTIONS = new Map([
  ['leads', '新增客资'],
  ['arrivals', '到店体验人数'],
  ['feedback', '体验反馈待跟进'],
  ['followups', '今日待跟进'],
  ['contracts', '合同待签署'],
  ['refunds', '待退费处理'],
  ['sales', '今日净销售业绩'],
  ['renewal', '客户续费提醒'],
]);

interface SectionLook {
  tint: string;
  /** The screen on which the work is done. */
  route?: string;
  /** Added to the detail of each row. */
  rowHint?: string;
}

/**
 * Keyed by the section keys of the reply. A section without a route has no screen of its own to
 * open from here.
 */
const LOOKS: Record<string, SectionLook> = {
  leads: { tint: primary, route: OWN_LEADS_ROUTE },
  arrivals: { tint: teal, route: '/work/sales/trials' },
  feedback: { tint: amber, route: '/work/sales/trials?lifecycle=completed' },
  followups: { tint: accent, route: DUE_LEADS_ROUTE },
  contracts: { tint: violet },
  refunds: { tint: accent, route: `/work/sales/member-cards?status=${CARD_STATE.refunding}` },
  sales: { tint: teal },
  renewal: { tint: amber, route: '/work/sales/member-cards' },
  courses: { tint: primary, route: '/work/sales/schedules?pick=1', rowHint: '点击看课程' },
  spaces: { tint: teal, rowHint: '点击看详情' },
  plays: { tint: violet, rowHint: '点击看详情' },
  tournaments: { tint: inkSecondary },
};

/**
 * A key that is not listed still gets a look, with the primary tint and neither route nor hint, so
 * a new section from the backend can be drawn.
 */
export const sectionLook = (key: string): SectionLook => LOOKS[key] ?? { tint: primary };

/**
 * Goes by the key alone: a section missing from WORK_SECTIONS counts as an invite task.
 */
export const isTodaysWork = ({ key }: SalesTodaySection) => WORK_SECTIONS.has(key);

/**
 * The order here is the order of the split. A row whose kind is not listed enters none of its
 * sums.
 */
const SALE_KINDS = [
  ['new', '新签'],
  ['renewal', '续费'],
  ['other_card', '其他售卡/充值'],
  ['other_business', '零售（单次业务）'],
  ['refund', '退款扣减'],
] as const;

/** Empty while no sale of today has a kind. */
export function salesByKind(sections: readonly SalesTodaySection[]) {
  const rows = sections.find(({ key }) => key === 'sales')?.rows ?? [];
  // One row with a kind is enough to split. Rows without a kind are then left out, so the parts
  // may add up to less than the section's total.
  if (!rows.some(({ saleKind }) => saleKind)) return [];
  return SALE_KINDS.map(([kind, label]) => ({
    label,
    cents: totalOf(rows.filter(({ saleKind }) => saleKind === kind)),
  }));
}

/**
 * A contract carries no address: the caller must find out itself what to open.
 */
export type RowTarget =
  { kind: 'contract' } | { kind: 'screen'; route: string } | { kind: 'page'; url: string };

/**
 * The section key is tried before the link, so courses and leads open their own screens even if
 * the row has a shareUrl. For other sections no link means no target, and null is returned.
 */
export function rowTarget(key: string, { id, shareUrl }: SalesTodayRow): RowTarget | null {
  if (key === 'contracts') return { kind: 'contract' };
  if (key === 'courses') return { kind: 'screen', route: `/work/sales/schedule/${id}` };
  if (key === 'leads' || key === 'followups') return { kind: 'screen', route: OWN_LEADS_ROUTE };
  // Without the invite token, so that the advisor's own visit does not count as an invitation.
  return shareUrl ? { kind: 'page', url: withoutInviteToken(absoluteShareUrl(shareUrl)) } : null;
}

/**
 * Words the invitation by section. Any key but `plays` and `courses` is treated as a venue, and
 * `day` matters only for courses, whose detail holds just a time.
 */
function pitchOf(
  key: string,
  { title, detail }: SalesTodayRow,
  day: string,
): { kind: InviteKind; when: string; text: string } {
  if (key === 'plays') {
    return { kind: 'group-play', when: detail, text: `${title} ${detail}，还有名额，欢迎报名约球！` };
  }
  if (key !== 'courses') return { kind: 'venue', when: detail, text: `${title} ${detail}，欢迎预订场地。` };
  // For "10:00-11:30 · 余 2 位" this takes "10:00-11:30". A detail without the separator is used
  // whole.
  const [time] = detail.split(' · ');
  return {
    kind: 'course',
    when: `${day} ${time}`,
    text: `${humanDate(day, serverDate())} ${time}，${title}还有空余学位，欢迎联系我预约上课（名额以报名时为准）。`,
  };
}

/**
 * Keeps shareUrl as it came, invite token included, since here the link goes to a customer;
 * rowTarget strips the token for the advisor's own visit. `target` stays undefined without a
 * stadium, because it cannot be complete then.
 */
export function rowInviteContent(key: string, row: SalesTodayRow, day: string): InviteContent {
  const { id, title, shareUrl, stadiumId, stadiumName, count } = row;
  const { kind, when, text } = pitchOf(key, row, day);
  return {
    title,
    url: shareUrl,
    text,
    target: stadiumId ? { type: kind, id, stadiumId } : undefined,
    facts: { kind, title, when, stadiumName, vacancy: count },
  };
}
