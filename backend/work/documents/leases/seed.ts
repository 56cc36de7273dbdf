/*
 * Fills the lease tables from a fixed list of terms. Each entry becomes one lease and a run of
 * instalments for the months not yet paid, and each instalment that is not cancelled is handed to
 * scheduleRequest, which raises its payment request at once or queues it. Months are counted from
 * the start of the lease, so the plans move along with the current month. The lease has to be
 * added before its instalments, since they carry its id.
 */
import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { DAY, dayOf, momentOf, thisMonth } from '../../../core/clock.ts';
import { staffMembers, staffOf } from '../../../core/staff.ts';
import { withoutStaffNotices } from '../../../core/staffNotices.ts';
import { stores } from '../../../core/stores.ts';
import { RENT } from '../../finance/seedCosts.ts';
import { LEASE } from './cast.ts';
import { instalments, leases, type Lease } from './records.ts';
import { scheduleRequest } from './requests.ts';

interface Terms extends Pick<Lease, 'storeId' | 'name' | 'lessor' | 'months' | 'cycle' | 'daysBefore'> {
  id?: number;
  /** It began so many months before this one. */
  age: number;
  /** A month, where it is not the store's rent of the books. */
  yuan?: number;
  /**
   * Such a lease keeps its full planned end date; the flag changes where its plan begins and which
   * instalments are cancelled.
   */
  terminated?: boolean;
}

// prettier-ignore
const TERMS: Terms[] = [
  { id: LEASE.chaoyang, storeId: STORE.chaoyang, name: '朝阳公园店场地租赁', lessor: '北京绿野园林经营有限公司', age: 23, months: 36, cycle: 3, daysBefore: 35 },
  { storeId: STORE.haidian, name: '中关村店场地租赁', lessor: '北京学苑资产管理有限公司', age: 19, months: 24, cycle: 1, daysBefore: 7 },
  { storeId: STORE.wangjing, name: '望京店场馆租赁', lessor: '北京望泰物业发展有限公司', age: 21, months: 36, cycle: 6, daysBefore: 15 },
  { storeId: STORE.xuhui, name: '徐汇滨江店场地租赁', lessor: '上海澜岸置业有限公司', age: 22, months: 36, cycle: 3, daysBefore: 10 },
  { id: LEASE.terminated, storeId: STORE.closed, name: '亦庄店商铺租赁', lessor: '北京荣华商业管理有限公司', age: 21, months: 24, cycle: 1, daysBefore: 7, yuan: 12_000, terminated: true },
  { storeId: STORE.haidian, name: '中关村店会员车位租赁', lessor: '北京学苑资产管理有限公司', age: 19, months: 12, cycle: 6, daysBefore: 7, yuan: 1800 },
  { storeId: STORE.fengtai, name: '丰台店场馆租赁', lessor: '北京丰汇场馆运营有限公司', age: 28, months: 36, cycle: 3, daysBefore: 10 },
  { storeId: STORE.tongzhou, name: '通州店场地租赁', lessor: '北京河畔文体发展有限公司', age: 26, months: 36, cycle: 6, daysBefore: 10 },
];

/**
 * Takes the first finance member of the store's business who is not a lead, or a fixed person
 * where there is none. Requests are raised in the keeper's name, so a lease cannot go without one.
 */
function keeperAt(storeId: number) {
  const { businessId } = stores.need(storeId);
  const clerk = staffMembers.find(
    (staff) => staff.businessId === businessId && staff.role === 'finance' && !staff.isLead,
  );
  return clerk ?? staffOf(PEOPLE.twoBusinesses, BUSINESS.feiyu);
}

function seedLease({ age, yuan, terminated = false, ...terms }: Terms): void {
  const { storeId, months, cycle } = terms;
  // Index 0 is the month the lease began, and index age is the current month.
  const monthAt = (index: number) => thisMonth(index - age);
  // Yuan become hundredths here: 12_000 is stored as 1,200,000. A figure in the terms wins over
  // the rent of the books.
  const monthlyRent = (yuan ?? RENT[storeId] ?? 0) * 100;
  // The end date is one day before the first month outside the lease: with 36 months, the day
  // before the first of month 36, counting from 0.
  const lease = leases.add({
    ...terms,
    terminated,
    monthlyRent,
    deposit: 2 * monthlyRent,
    keeperId: keeperAt(storeId).id,
    startDate: `${monthAt(0)}-01`,
    endDate: dayOf(momentOf(`${monthAt(months)}-01`) - DAY),
  });

  // The books hold the open stores' rent up to this month, so their plans begin after it.
  const paidMonths = terminated ? age : Math.ceil((age + 1) / cycle) * cycle;
  // Paid months are rounded up to whole cycles. Age 21 with cycle 6 gives 24, so the plan goes on
  // from month 24. Age 19 with cycle 6 also gives 24, which is past a term of 12 months, so that
  // lease gets no instalments. The terminated one starts at its age: month 21 stays due, while 22
  // and 23 are cancelled.
  for (let first = paidMonths; first < months; first += cycle) {
    // The term must be a multiple of the cycle, or the last instalment would cover months after
    // the end date.
    const instalment = instalments.add({
      leaseId: lease.id,
      dueDate: `${monthAt(first)}-01`,
      periods: Array.from({ length: cycle }, (_, index) => monthAt(first + index)),
      cancelled: terminated && first > age,
    });
    if (!instalment.cancelled) scheduleRequest(lease, instalment);
  }
}

export const seedLeases = () => withoutStaffNotices(() => TERMS.forEach(seedLease));
