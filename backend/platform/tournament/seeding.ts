// The ways in which the seed announces tournaments and fills their events.

import { CROWD, PEOPLE, type Person } from '../../core/cast.ts';
import { backdated, DAY, dayOf, momentOf, now, today, weekdayOf } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { posterPicture, venuePicture } from '../../core/pictures.ts';
import { businesses, stores } from '../../core/stores.ts';
import { eventIdOf, TOURNAMENT } from './cast.ts';
import { placeEntry, reviewEntry } from './entering.ts';
import { addEvent, addTournament, type EventDraft } from './publishing.ts';
import {
  closingOf,
  eventsOf,
  FEE_MODE,
  notices,
  type Entrant,
  type Entry,
  type Notice,
  type Tournament,
  type TournamentEvent,
} from './records.ts';

/** The crowd's legal names, in its order: a man, a woman, and so on. */
const LEGAL_NAMES = (
  '张建峰 陆思琪 方志远 周雅文 宋哲 程橙 石磊 米佳 沙一鸣 温晚晴 刘大勇 宁檬 王梓轩 陶悦 周立新 于雪 雷雨 戚喜宁 ' +
  '海川 余跃 左凌 南希 李奥 唐甜 霍霆 苏婉 胡威 单若茶 齐衡 柯可 郝晨 袁小满 鲍国强 安宁 钟驰 薄荷 易帆 米糯 吴峰 向葵'
).split(' ');

const CLUBS = [
  '晨光网球俱乐部',
  '朝阳公园球友会',
  '中关村网球社',
  '望京飞扬队',
  '',
  '亚运村网球之家',
  '东直门夜训营',
];

/** The crowd's tennis players by their ids, the strongest first. */
export const MEN = [113, 101, 107, 125, 115, 119, 103, 121, 123, 131, 137, 105, 109, 139];
export const WOMEN = [116, 130, 134, 102, 106, 126, 138, 140, 104, 108, 110, 124, 128, 114];

const BIRTHDAYS = { [PEOPLE.regular.id]: '1994-05-18', [PEOPLE.rival.id]: '1990-11-02' };

const personOf = (id: number): Person =>
  CROWD[id - 101] ?? (id === PEOPLE.rival.id ? PEOPLE.rival : PEOPLE.regular);

export function entrantOf(id: number): Entrant {
  const { name, phone, gender } = personOf(id);
  return {
    name: LEGAL_NAMES[id - 101] ?? name,
    phone,
    gender,
    idCardNo: '',
    birthDate: BIRTHDAYS[id] ?? `${1996 - ((id * 7) % 17)}-0${(id % 9) + 1}-${10 + (id % 18)}`,
    school: CLUBS[(id - 1) % CLUBS.length] ?? '',
  };
}

/** Amateurs play at weekends. In days from today: the first Saturday that is a week away or more, or a later one. */
export const saturday = (weeksLater = 0) => 13 - weekdayOf(today()) + 7 * weeksLater;

export const sunday = (weeksLater = 0) => saturday(weeksLater) + 1;

interface Announcement extends Omit<Partial<Tournament>, 'days'> {
  title: string;
  /** The store where it is played, and which runs it unless a member does. */
  at: number;
  /** From today. */
  days: [number, ...number[]];
  /** So many days before the first, at the day's end. */
  closes?: number;
  /** The store's pictures that it shows as banners. */
  scenes: number[];
}

export function announce(key: keyof typeof TOURNAMENT, announcement: Announcement): Tournament {
  const { at, days: [first, ...later], closes = 2, scenes, ...fields } = announcement; // prettier-ignore
  const store = stores.need(at);
  const { cityCode, city, district, lat, lon } = store;
  const sportId = fields.sportId ?? store.sportIds[0];
  const organizer = fields.organizerId ? personOf(fields.organizerId) : null;
  return addTournament({
    id: TOURNAMENT[key],
    cover: posterPicture(key),
    banners: scenes.map((scene) => venuePicture(sportId, scene)),
    sportId,
    storeId: organizer ? null : at,
    place: { cityCode, cityName: city, areaName: district, address: store.name, lat, lon },
    days: [today(first), ...later.map((day) => today(day))],
    signupFrom: momentOf(today(Math.min(0, first) - 14), 10 * 60),
    signupTo: momentOf(today(first - closes)) + DAY - 1,
    organizerName: organizer?.name ?? businesses.need(store.businessId).name,
    contactName: organizer?.name ?? '赛事组',
    contactPhone: organizer?.phone ?? store.tel,
    ...fields,
  });
}

/** The next of the tournament's events. A fee is paid online, unless the draft says otherwise. */
export const offer = (tournament: Tournament, name: string, yuan: number, draft: Partial<EventDraft> = {}) =>
  addEvent(tournament, {
    id: eventIdOf(tournament.id, eventsOf(tournament).length + 1),
    name,
    fee: yuan * 100,
    feeMode: yuan > 0 ? FEE_MODE.online : FEE_MODE.offline,
    signupLimit: draft.drawSize ?? 0,
    ...draft,
  });

/** A member's id, or theirs and their partner's, or theirs and the child whom they enter. */
export type Applicant = number | [memberId: number, other: number | Partial<Entrant>];

/** They enter one after the other in the days before now or before the deadline, and pay. */
export function fill(event: TournamentEvent, applicants: Applicant[], { approve = true } = {}): Entry[] {
  const firstDay = dayOf(Math.min(now(), closingOf(event.tournament)) - (approve ? 8 : 2) * DAY);
  return applicants.map((applicant, index) =>
    backdated(
      momentOf(firstDay, 10 * 60 + (index % 4) * 190 + (event.id % 47)) + Math.floor(index / 4) * DAY,
      () => {
        const [memberId, other] = typeof applicant === 'number' ? [applicant] : applicant;
        const child = typeof other === 'object' ? other : null;
        const partner = typeof other === 'number' ? entrantOf(other) : null;
        const entry = placeEntry(event, {
          memberId,
          playerId: child ? null : memberId,
          entrant: { ...entrantOf(memberId), ...child },
          partner: partner && { name: partner.name, phone: partner.phone },
        });
        if (entry.order) payOrder(entry.order, { method: 'wechat' });
        if (approve) reviewEntry(entry, true);
        return entry;
      },
    ),
  );
}

export const post = (
  tournament: Tournament,
  daysAgo: number,
  title: string,
  content: string,
  more?: Partial<Notice>,
) =>
  notices.add({
    tournamentId: tournament.id,
    title,
    content,
    linkUrl: '',
    popup: false,
    publishedAt: now() - daysAgo * DAY,
    ...more,
  });
