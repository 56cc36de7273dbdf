/*
 * Fills work approvals with sample requests, some settled and some still waiting. Each one is
 * filed, decided or withdrawn through the ordinary functions, run as if on a past day, so its
 * chain gets steps and history in the usual way. Filing must therefore come before the decision,
 * both in the code and in the dates. The waiting requests take fixed ids from the cast, by which
 * other code can find them. Staff notices are held back throughout.
 */
import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { momentOf, onPastDay, thisMonth, today } from '../../core/clock.ts';
import { staffMembers, staffOf } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import { COACH } from '../../services/workSession/cast.ts';
import { bookCosts } from '../finance/costs.ts';
import { APPROVAL } from './cast.ts';
import { decide, stepOf, withdraw } from './chain.ts';
import { fileApproval, type ApprovalRequest, type WorkApproval } from './workApprovals.ts';

const { owner, manager, finance, operations, hr, academic, advisor, coach, configured, twoBusinesses } =
  PEOPLE;
const { chaoyang, haidian, wangjing } = STORE;

const postOf = (person: { phone: string }) => staffOf(person, BUSINESS.chenguang);

/**
 * The minute is worked out from day and hour, so times look scattered yet are the same on each
 * run. Three days ago at 14 gives 33 + 238 = 271, which leaves 31, hence 14:31.
 */
const onDay = <T>(daysAgo: number, hour: number, work: () => T) =>
  onPastDay(daysAgo, hour * 60 + ((daysAgo * 11 + hour * 17) % 60), work);

/**
 * Ends at 18:00 on the day it starts. `leaveOn(6, 13)` is an afternoon six days ahead.
 */
const leaveOn = (plusDays: number, fromHour = 9) => ({
  from: momentOf(today(plusDays), fromHour * 60),
  to: momentOf(today(plusDays), 18 * 60),
});

function file(
  person: { phone: string },
  daysAgo: number,
  request: ApprovalRequest & { id?: number },
  onApproved?: () => void,
) {
  // Falls between 10 and 17: a title of four characters gives 14. Decisions are made in the hour
  // from 9, so they need a later day than the filing.
  const hour = 10 + (request.title.length % 8);
  return onDay(daysAgo, hour, () => fileApproval(postOf(person), request, { onApproved }));
}

/** By the manager where it is hers to decide, else by the owner. */
function settle({ chain }: WorkApproval, daysAgo: number, approved: boolean, note: string): void {
  // `stepOf` finds nothing for an applicant in their own chain, so the manager's requests go to
  // the owner. Just one step is decided here; a chain with more would stay open.
  const by = postOf(stepOf(chain, postOf(manager)) ? manager : owner);
  onDay(daysAgo, 9, () => decide(chain, by, { approved, note }));
}

// prettier-ignore
function seedSettled(): void {
  // The first person filed 3 days ago for a leave 9 days ahead, the ninth 11 days ago for one 33
  // days ahead. All were decided yesterday.
  [owner, manager, finance, operations, hr, academic, advisor, coach, configured].forEach((person, index) => {
    const leave = leaveOn(9 + index * 3);
    settle(file(person, 3 + index, { type: 'leave', title: '年假一天', content: '', storeId: null, leave }), 1, true, '同意，请提前做好交接');
  });
  settle(file(manager, 13, { type: 'payment', title: '采购训练球 20 箱', content: '青少年班用球库存不足两周。', storeId: chaoyang, amount: 432_000 }), 12, true, '同意');
  settle(file(advisor, 8, { type: 'other', title: '申请周末商场地推展位', content: '两天展位费约 3,000 元，预计获客 60 组。', storeId: chaoyang }), 7, false, '本月推广预算已用完，下月再报');
  const swap = file(academic, 6, { type: 'other', title: '调休换班', content: '周六与同事对调早晚班。', storeId: chaoyang });
  onDay(5, 9, () => withdraw(swap.chain, postOf(academic), ''));
}

// prettier-ignore
function seedWaiting(): void {
  file(manager, 1, { id: APPROVAL.lighting, type: 'payment', title: '场地灯光改造尾款', content: '1–4 号场 LED 灯已验收，按合同支付剩余 30%。', storeId: chaoyang, amount: 1_860_000 });
  file(hr, 2, { id: APPROVAL.seal, type: 'seal', title: '教练在职证明盖章', content: '两名教练报考等级证书，需在职证明各一份。', storeId: haidian });
  file(coach, 1, { id: APPROVAL.leave, type: 'leave', title: '事假半天', content: '下午参加孩子的家长会。', storeId: chaoyang, leave: leaveOn(6, 13) });

  // Supplies both the amount asked for and the cost that the approval callback books, so the two
  // agree.
  const rent = { storeId: chaoyang, period: thisMonth(1), kind: 'rent', amount: 600_000 } as const;
  file(finance, 2, { id: APPROVAL.rent, type: 'payment', refType: 'lease_payment', title: '器材仓库下月租金', content: '按租赁合同每月预付。', storeId: chaoyang, amount: rent.amount },
    () => bookCosts(`approval ${APPROVAL.rent}`, [rent]));

  // These rows describe the change in words, while the callback below sets `isLead`. Keep the two
  // in step.
  const accessChanges = [{ label: '员工', value: COACH.su.name }, { label: '职务', value: '教练 → 教学主管' }];
  file(twoBusinesses, 3, { id: APPROVAL.newLead, type: 'org_change', title: '望京店增设教学主管', content: '羽毛球课量持续增长，需要专人负责教研与带教。', storeId: wangjing, accessChanges },
    () => staffMembers.update(postOf(COACH.su), { isLead: true }));
}

export function seedApprovals(): void {
  withoutStaffNotices(seedSettled);
  withoutStaffNotices(seedWaiting);
}
