/*
 * Answers two kinds of request about courts: which are still free on a day, and the locking of
 * named courts for some hours. Both turn the words into stores, one day and optional hours, fetch
 * that day's slots through the desk and fold adjoining slots into stretches for display. The
 * locking tool asks for whatever is still unclear and posts nothing itself; it returns an action
 * whose carryOut does.
 */
import { today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import type { Store } from '../../../core/stores.ts';
import { courtsOf } from '../../../platform/booking/records.ts';
import { requireLocker, requireReader } from '../../courts/access.ts';
import { SLOT, type slotsToWire } from '../../courts/slotWire.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn } from '../../../services/model/when.ts';
import { hoursIn, newestNamed, overlaps, type Hours } from '../hearing.ts';
import type { Tool } from '../records.ts';
import { branchOf, daysText, hoursText, money, paragraphs, storesText, table } from '../writing.ts';

type Slot = ReturnType<typeof slotsToWire>[number];

/**
 * Fills one of two groups: everything after a label such as 备注, or else a bare keyword. 「备注：换灯」
 * gives 换灯, while a plain 下雨 gives 下雨.
 */
const REASON = /(?:原因|备注|用于|用来)[是:：\s]*(.+)|(维修|保养|清洁|活动|比赛|培训|下雨)/;

const slotsOf = (desk: Desk, store: Store, date: string, hours?: Hours) =>
  desk
    .get<Slot[]>('/api/spaces/availability', { stadiumId: store.id, date })
    .filter((slot) => overlaps(slot, hours));

const isFree = ({ status }: Slot) => status === SLOT.free;

/**
 * Spaces are dropped first, so 「3 号」 reads as 「3号」. The lookbehind keeps 「1号场」 from being found
 * inside 「11号场」, and escaping keeps signs in a court's name literal.
 */
const courtsNamed = (store: Store, words: string) =>
  newestNamed(words.replace(/ +(?=号)|(?<=球) +/g, ''), (line) =>
    courtsOf(store.id).filter(({ name }) => new RegExp(`(?<!\\d)${RegExp.escape(name)}`).test(line)),
  );

/**
 * No day named means today; a span of several days is refused rather than cut to its first day.
 */
function oneDayIn(words: string): string {
  const { dateStart, dateEnd } = daysIn(words) ?? daysFrom(today());
  return dateStart === dateEnd ? dateStart : refuse('场地要按天来看，请说具体哪一天');
}

/** Slots that touch read as one stretch. */
function stretchesOf(slots: Hours[]): Hours[] {
  const stretches: Hours[] = [];
  for (const { startMin, endMin } of slots) {
    const last = stretches.at(-1);
    // Looks only at the latest stretch, so the order of the slots matters: 600–660 then 660–720
    // gives 600–720, and a gap opens a new one. New objects are pushed, so extending a stretch
    // leaves the slots as they were.
    if (last?.endMin === startMin) last.endMin = endMin;
    else stretches.push({ startMin, endMin });
  }
  return stretches;
}

export const freeCourts: Tool = {
  key: 'list_free_spaces',
  label: '查询场地',
  kind: 'read',
  hears: /场地|空场|球场|号场|可订|能订|有场|[些片个]场|场.{0,2}空/,
  suggestion: '今晚还有哪些场地可订',
  run(desk, words) {
    requireReader(desk.call());
    const day = oneDayIn(words);
    const hours = hoursIn(words);
    const some = desk.storesIn(words);
    const free = some
      .filter(({ closed }) => !closed)
      .flatMap((store) => {
        const slots = slotsOf(desk, store, day, hours).filter(isFree);
        // A store in which no court is named offers all its courts.
        const named = courtsNamed(store, words);
        return (named.length > 0 ? named : courtsOf(store.id))
          .map((court) => ({ store, court, slots: slots.filter(({ spaceId }) => spaceId === court.id) }))
          .filter((found) => found.slots.length > 0);
      });
    // A court free at two separate times takes two rows, yet counts once in the total. The price
    // is the lowest among the slots of that stretch.
    const rows = free.flatMap(({ store, court, slots }) =>
      stretchesOf(slots).map((stretch) => ({
        场地: court.name,
        可订时段: hoursText(stretch),
        单格最低: money(
          Math.min(...slots.filter((slot) => overlaps(slot, stretch)).map(({ price }) => price)),
        ),
        门店: some.length > 1 ? branchOf(store) : undefined,
      })),
    );
    const when = daysText(daysFrom(day)) + (hours ? `${hoursText(hours)} ` : '');
    return {
      navigate: '/space-grid',
      text: paragraphs(`${storesText(some)} ${when}有 **${free.length}** 片场地可订。`, table(rows)),
    };
  },
};

export const lockCourts: Tool = {
  key: 'lock_spaces',
  label: '准备锁场',
  kind: 'write',
  ability: '锁场',
  hears: /^(?!.*(?:解锁|取消|哪|吗)).*锁/,
  run(desk, words) {
    requireLocker(desk.call());
    const [store, another] = desk.storesIn(words);
    if (another) return { text: '要锁哪家门店的场地？', awaits: /./ };
    const date = oneDayIn(words);
    const hours = hoursIn(words);
    const courts = courtsNamed(store, words);
    const namesOf = (some: typeof courts) => some.map(({ name }) => name).join('、');
    if (courts.length === 0) {
      return {
        text: `要锁哪片场地？${branchOf(store)}有：${namesOf(courtsOf(store.id))}。`,
        awaits: /[号场]/,
      };
    }
    if (!hours) return { text: '要锁几点到几点？', awaits: /[点:：午早晚]/ };

    const slots = slotsOf(desk, store, date, hours).filter(({ spaceId }) =>
      courts.some(({ id }) => id === spaceId),
    );
    const [stretch = refuse('这个时间不在营业时段内')] = stretchesOf(slots);
    const what = `${branchOf(store)} ${daysText(daysFrom(date))}${hoursText(stretch)} 的 ${namesOf(courts)}`;
    // An empty list would pass this check, so the refusal above has to come first.
    if (!slots.every(isFree)) {
      return { text: `${what}有时段已过或已被占用，不能锁定。`, navigate: '/space-grid' };
    }

    const remark = REASON.exec(words)?.slice(1).find(Boolean) ?? '临时锁场';
    return {
      text: '这些时段现在都空着，锁定后会员将不能预订。请确认：',
      navigate: '/space-grid',
      action: {
        label: '锁场',
        summary: `锁定${what}，备注「${remark}」。`,
        // Posts the slots read when the lock was proposed; they are not fetched again on
        // confirming.
        carryOut: (at) => at.post('/api/spaces/lock', { date, slots, remark }),
      },
    };
  },
};
