import type { Subject } from '../http/subject.ts';
import { athlete } from './athlete/subject.ts';
import { booking, courtCrowd } from './booking/subject.ts';
import { buddy } from './buddy/subject.ts';
import { cards } from './cards/subject.ts';
import { chat } from './chat/subject.ts';
import { checkin } from './checkin/subject.ts';
import { club } from './club/subject.ts';
import { coach } from './coach/subject.ts';
import { community } from './community/subject.ts';
import { course } from './course/subject.ts';
import { esign } from './esign/subject.ts';
import { groupplay } from './groupplay/subject.ts';
import { home } from './home/subject.ts';
import { identity } from './identity/subject.ts';
import { invoice } from './invoice/subject.ts';
import { mall } from './mall/subject.ts';
import { motion } from './motion/subject.ts';
import { notifications } from './notifications/subject.ts';
import { memberOrders } from './orders/subject.ts';
import { payment } from './payment/subject.ts';
import { points } from './points/subject.ts';
import { profile } from './profile/subject.ts';
import { rank } from './rank/subject.ts';
import { share } from './share/subject.ts';
import { signup } from './signup/subject.ts';
import { support } from './support/subject.ts';
import { tournament } from './tournament/subject.ts';
import { training } from './training/subject.ts';
import { trial } from './trial/subject.ts';
import { venue } from './venue/subject.ts';
import { wallet } from './wallet/subject.ts';

/** What both sides share, in the order of seeding: a subject comes after those it builds on. */
export const platformSubjects: readonly Subject[] = [
  share,
  buddy,
  rank,
  esign,
  cards,
  checkin,
  booking,
  signup,
  course,
  training,
  coach,
  groupplay,
  courtCrowd,
  athlete,
  tournament,
  trial,
  venue,
  community,
  identity,
  home,
  motion,
  profile,
  points,
  mall,
  memberOrders,
  payment,
  invoice,
  wallet,
  support,
  chat,
  notifications,
  club,
];
