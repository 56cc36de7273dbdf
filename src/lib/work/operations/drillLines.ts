// The records behind a figure of the operations home, each as a line of a list.
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaClock, chinaDay } from '@/lib/format/time';
import { maskPhone } from '@/lib/session/passwordRules';
import { readMoment, type SentMoment } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';
import type { Customer } from '@/lib/work/leads/types';
import type { TrialRecord } from '@/lib/work/trials/types';

import type { ChannelCardRow, ChannelPerformanceRow, ConversionRow } from './dashboardTypes';

/**
 * The key is the id of the record behind the line: a customer, a trial or a card. Keys are
 * therefore comparable only within one list.
 */
export interface DrillLine {
  key: number;
  title: string;
  right: string;
  sub: string;
}

/**
 * An outcome that is not named here is shown as the server sent it, so a new one does not leave a
 * blank.
 */
const TRIAL_OUTCOME_LABEL: Record<string, string> = {
  booked: '已预约',
  completed: '体验完成',
  converted: '体验成单',
  failed: '体验失败',
  canceled: '体验取消',
};

const NO_NAME = '未留姓名';
const NO_CHANNEL = '未填渠道';

/**
 * Gives a text even without a name. Sales show that nobody is assigned, while trialLine checks the
 * name first and leaves the part out.
 */
const advisorText = (name: string) => (name ? `销售 ${name}` : '未分配销售');

/** "03/08 19:05" in China. */
function shortTime(moment: SentMoment): string {
  // An unreadable moment gives an empty text, which drops out of the line. Otherwise "2025-03-08"
  // loses its year, and its one remaining hyphen becomes a slash: "03/08".
  const ms = readMoment(moment)?.getTime();
  return ms === undefined ? '' : `${chinaDay(ms).slice(5).replace('-', '/')} ${chinaClock(ms)}`;
}

/**
 * The lead holds only its channel's id, so the caller passes the lookup; an empty answer reads as
 * no channel. The phone is masked: "+8613812345678" becomes "+86****5678".
 */
export const leadLine = (lead: Customer, channelName: (id: number | null) => string): DrillLine => ({
  key: lead.id,
  title: lead.name || NO_NAME,
  right: maskPhone(lead.phone),
  sub: joined([
    channelName(lead.channel) || NO_CHANNEL,
    lead.createdAt && `${chinaDay(lead.createdAt)} 登记`,
  ]),
});

/**
 * The appointment is printed as it stands, without the conversion to China's time that payments go
 * through.
 */
export const trialLine = (trial: TrialRecord): DrillLine => ({
  key: trial.id,
  title: trial.trialNickname || NO_NAME,
  right: TRIAL_OUTCOME_LABEL[trial.lifecycle] ?? trial.lifecycle,
  sub: joined([
    trial.appointAt || '未约时间',
    trial.channelName || NO_CHANNEL,
    trial.stadiumName,
    trial.advisorName && advisorText(trial.advisorName),
    trial.inviterName && `邀约 ${trial.inviterName}`,
  ]),
});

/**
 * Keyed by the trial that led to the sale. Unlike leads and trials, a sale without a channel
 * simply omits that part.
 */
export const conversionLine = (row: ConversionRow): DrillLine => ({
  key: row.trialId,
  title: row.memberName || NO_NAME,
  right: formatCents(row.amount),
  sub: joined([
    shortTime(row.paidAt),
    row.channelName,
    row.stadiumName && `${row.stadiumName}成单`,
    advisorText(row.advisorName),
    row.inviterName && `邀约 ${row.inviterName}`,
    row.cardName,
  ]),
});

/**
 * A card that is not new reads as a renewal, so a missing flag does too.
 */
export const cardLine = (row: ChannelCardRow): DrillLine => ({
  key: row.cardId,
  title: row.memberName || NO_NAME,
  right: formatCents(row.salesAmount),
  sub: joined([
    shortTime(row.boughtAt),
    row.cardName,
    row.isNew ? '新客' : '续费',
    advisorText(row.advisorName),
    row.stadiumName,
  ]),
});

/** A channel's cards by advisor and by store. */
export function splitLines({ advisors, stadiums }: ChannelPerformanceRow): string[] {
  // The keys are the headings, in this order. A heading whose shares all drop out returns an empty
  // array, which flatMap removes, so no bare heading remains.
  return Object.entries({ 按销售: advisors, 按门店: stadiums }).flatMap(([lead, shares]) => {
    // Shares without cards are skipped whatever their amount. Two cards for 30000 cents read "2 单
    // ¥300.00" after the name.
    const parts = shares
      .filter(({ cardCount }) => cardCount !== 0)
      .map(({ name, cardCount, salesAmount }) => `${name} ${cardCount} 单 ${formatCents(salesAmount)}`);
    return parts.length > 0 ? `${lead}：${parts.join('；')}` : [];
  });
}

/**
 * With 50 of 50 only the total is given; with 50 of 1,200 the hint to the full list follows.
 */
export const listedText = (total: number, shown: number) =>
  `共 ${formatNumber(total)} 条${total > shown ? `，这里列出前 ${shown} 条，完整名单请到网页后台查看` : ''}。`;
