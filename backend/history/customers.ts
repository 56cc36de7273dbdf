// The past has customers of its own, so that the people whom walks name gain no orders and lose no money.

import { channelsOf } from '../core/channels.ts';
import { now } from '../core/clock.ts';
import { openMemberFile, type MemberFile } from '../core/memberFiles.ts';
import { addMember, memberByPhone } from '../core/people.ts';
import { scatter } from '../core/scatter.ts';
import type { Store } from '../core/stores.ts';
import type { HeldCard } from '../platform/cards/records.ts';
import { groupsOf } from '../work/leads/records.ts';
import { changeProfile } from '../work/members/records.ts';
import { advisorIdsOn } from './clubs.ts';
import type { Luck, PastDay } from './day.ts';

/** What somebody mostly comes for. */
export type Habit = 'lessons' | 'courts' | 'plays';

export interface Stranger {
  name: string;
  phone: string;
  gender: 1 | 2;
  habit: Habit;
  advisorId: number;
  channelId: number;
}

export interface Customer {
  file: MemberFile;
  habit: Habit;
  /** The one that they bought last. */
  card: HeldCard | null;
  /** What is left on it, carried along because adding it up for every visit is slow. Null after any other change. */
  left: { worth: number; value: number; until: number } | null;
  /** It could not pay for their last visit. */
  runsLow: boolean;
}

const FAMILY_NAMES = [...'王李张刘陈杨黄吴周徐孙朱胡郭何林罗梁宋谢韩唐曹许邓曾彭吕蒋蔡贾丁叶余杜夏钟汪任'];

const GIVEN_NAMES = {
  1: '浩宇 建华 泽楷 文昊 国梁 铭轩 晨阳 海涛 俊豪 永康 柏霖 皓然 宏伟 家骏 启明 少峰 锦程 伟杰 学智 瑞霖 振华 奕辰 鸿飞'.split(
    ' ',
  ),
  2: '雅婷 思琪 慧娟 梓萱 晓燕 婧怡 雪莹 美玲 芷晴 丹妮 秋月 依琳 淑芬 曼青 艺涵 春燕 珊珊 筱雯 玉洁 乐瑶 亚楠 沁妍 文君'.split(
    ' ',
  ),
};

const PREFIXES = ['135', '187', '176', '131', '182', '156', '133'];

const HABITS: Habit[] = ['lessons', 'lessons', 'courts', 'courts', 'plays'];

/** Places in a business's list of channels: most walk in or were told by a friend. */
const CHANNEL_MIX = [0, 0, 0, 1, 1, 2, 2, 2, 3, 3, 4, 4, 5];

const GROUP_OF: Record<Habit, string> = { lessons: '成人学员', courts: '订场会员', plays: '订场会员' };

let strangersMet = 0;

/** The lists' lengths share no divisor, so no name comes twice. */
export function meetStranger(store: Store, day: PastDay, luck: Luck): Stranger {
  const n = (strangersMet += 1);
  const gender = n % 2 ? 1 : 2;
  const given = GIVEN_NAMES[gender];
  return {
    name: `${FAMILY_NAMES[(n * 7) % FAMILY_NAMES.length]}${given[(n * 5) % given.length]}`,
    phone: `${PREFIXES[n % PREFIXES.length]}${10_000_000 + Math.floor(scatter(n) * 89_999_999)}`,
    gender,
    habit: HABITS[n % HABITS.length] as Habit,
    advisorId: luck.pick(advisorIdsOn(store, day)),
    channelId: channelsOf(store.businessId)[luck.pick(CHANNEL_MIX)]?.id ?? 0,
  };
}

const customersByStore = new Map<number, Record<Habit | 'all', Customer[]>>();

/** In the order in which they joined. */
export function customersOf({ id }: Store) {
  const customers = customersByStore.get(id) ?? { all: [], lessons: [], courts: [], plays: [] };
  customersByStore.set(id, customers);
  return customers;
}

export function openAccount({ name, phone, gender }: Stranger) {
  return memberByPhone(phone) ?? addMember({ phone, nickname: name, gender, usesApp: false });
}

export function takeOn(store: Store, stranger: Stranger): Customer {
  const { name, habit, advisorId, channelId } = stranger;
  const file = openMemberFile(openAccount(stranger).id, store.id, { name, advisorId, channelId });
  const group = groupsOf(store.businessId).find((each) => each.name === GROUP_OF[habit]);
  changeProfile(file, { realName: name, groupId: group?.id ?? null });
  const customer = { file, habit, card: null, left: null, runsLow: false };
  customersOf(store).all.push(customer);
  customersOf(store)[habit].push(customer);
  return customer;
}

export function loseCustomer(store: Store, customer: Customer): void {
  const lists = customersOf(store);
  for (const list of ['all', customer.habit] as const) {
    lists[list] = lists[list].filter((other) => other !== customer);
  }
}

/** Orders are placed up to some days ahead, when the newest customers had not joined yet. */
export const hasJoined = ({ file }: Customer) => file.createdAt < now();
