import { attachments } from './work/kit/attachments.ts';
import { booking } from './platform/booking/subject.ts';
import { cards } from './platform/cards/subject.ts';
import { checkin } from './platform/checkin/subject.ts';
import { coach } from './platform/coach/subject.ts';
import { commonMenus } from './work/core/commonMenus.ts';
import { community } from './platform/community/subject.ts';
import { settleLedger } from './core/ledger.ts';
import { seedCore } from './core/seed.ts';
import { course } from './platform/course/subject.ts';
import { esign } from './platform/esign/subject.ts';
import { finance } from './work/finance/subject.ts';
import { gallery } from './work/kit/gallery.ts';
import { groupplay } from './platform/groupplay/subject.ts';
import { hrNotices } from './work/hr/hrNotices.ts';
import { hr } from './work/hr/subject.ts';
import type { Subject } from './http/subject.ts';
import { inbox } from './work/core/inbox.ts';
import { invites } from './platform/share/inviteRoutes.ts';
import { invoice } from './platform/invoice/subject.ts';
import { location } from './services/location/subject.ts';
import { mall } from './platform/mall/subject.ts';
import { businessMembers } from './work/members/subject.ts';
import { memberOrders } from './platform/orders/subject.ts';
import { payment } from './platform/payment/subject.ts';
import { payroll } from './work/payroll/subject.ts';
import { points } from './platform/points/subject.ts';
import { push } from './services/push/subject.ts';
import { session } from './services/session/subject.ts';
import { settings } from './settings.ts';
import { share } from './platform/share/subject.ts';
import { signup } from './platform/signup/subject.ts';
import { support } from './platform/support/subject.ts';
import { tournament } from './platform/tournament/subject.ts';
import { training } from './platform/training/subject.ts';
import { trial } from './platform/trial/subject.ts';
import { upload } from './services/upload/subject.ts';
import { venue } from './platform/venue/subject.ts';
import { wallet } from './platform/wallet/subject.ts';
import { wechat } from './services/wechat/subject.ts';
import { workSession } from './services/workSession/subject.ts';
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
