import { attachments } from './attachments/subject.ts';
import { booking } from './booking/subject.ts';
import { cards } from './cards/subject.ts';
import { checkin } from './checkin/subject.ts';
import { coach } from './coach/subject.ts';
import { commonMenus } from './commonMenus/subject.ts';
import { community } from './community/subject.ts';
import { settleLedger } from './core/ledger.ts';
import { seedCore } from './core/seed.ts';
import { course } from './course/subject.ts';
import { esign } from './esign/subject.ts';
import { finance } from './finance/subject.ts';
import { gallery } from './gallery/subject.ts';
import { groupplay } from './groupplay/subject.ts';
import { hrNotices } from './hr/hrNotices.ts';
import { hr } from './hr/subject.ts';
import type { Subject } from './http/subject.ts';
import { inbox } from './inbox/subject.ts';
import { invites } from './invites/subject.ts';
import { invoice } from './invoice/subject.ts';
import { location } from './location/subject.ts';
import { mall } from './mall/subject.ts';
import { businessMembers } from './members/subject.ts';
import { memberOrders } from './orders/subject.ts';
import { payment } from './payment/subject.ts';
import { payroll } from './payroll/subject.ts';
import { points } from './points/subject.ts';
import { push } from './push/subject.ts';
import { session } from './session/subject.ts';
import { settings } from './settings.ts';
import { share } from './share/subject.ts';
import { signup } from './signup/subject.ts';
import { support } from './support/subject.ts';
import { tournament } from './tournament/subject.ts';
import { training } from './training/subject.ts';
import { trial } from './trial/subject.ts';
import { upload } from './upload/subject.ts';
import { venue } from './venue/subject.ts';
import { wallet } from './wallet/subject.ts';
import { wechat } from './wechat/subject.ts';
import { workSession } from './workSession/subject.ts';
import { world } from './world/subject.ts';

/** Everything that the backend plays, in the order of seeding: a subject comes after those it builds on. */
export const subjects: readonly Subject[] = [
  { seed: seedCore, settle: settleLedger },
  // Accounts and services.
  session,
  push,
  upload,
  invites,
  workSession,
  location,
  share,
  wechat,
  // What members find and buy.
  esign,
  cards,
  checkin,
  training,
  booking,
  signup,
  course,
  coach,
  groupplay,
  tournament,
  trial,
  venue,
  community,
  points,
  mall,
  memberOrders,
  payment,
  invoice,
  wallet,
  // What staff work with.
  attachments,
  inbox,
  hrNotices,
  payroll,
  commonMenus,
  businessMembers,
  hr,
  support,
  finance,
  ...(settings.gallery ? [gallery] : []),
  world,
];
