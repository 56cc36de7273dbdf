/*
 * Fills in two further templates, a run of past contracts for camp members, and one contract that
 * still lacks its seal. Contracts are issued on existing card orders, so orders, lessons and
 * enrolments must be seeded before this runs.
 */
import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, HOUR, MINUTE, momentOf, today } from '../../core/clock.ts';
import { ordersOfMember } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { memberFiles } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { lessons } from '../../platform/course/records.ts';
import { issueContract, sealContract, signContract } from '../../platform/esign/contracts.ts';
import { SCRAWL } from '../../platform/esign/document.ts';
import { addTemplate } from '../../platform/esign/templateRecords.ts';
import {
  EMPLOYMENT_CONTRACT,
  MEMBERSHIP_CONTRACT,
  type ContractTemplate,
} from '../../platform/esign/templates.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { PLAN, STUDENT } from '../plans/cast.ts';
import { CONTRACT } from './cast.ts';

const SUMMER_CAMP: ContractTemplate = {
  name: '暑期集训营协议',
  handwritten: true,
  clauses: [
    ['一、营期', '每期十天，每天上午训练三小时。因天气停课的，顺延补足。'],
    ['二、退费', '开营前三天以上申请的全额退还；开营后按已上天数扣除费用。'],
  ],
};

/**
 * Gives an array of one order or none, so callers can flatten or loop over it and members without
 * a card simply drop out.
 */
const cardOrderOf = (memberId: number) =>
  ordersOfMember(memberId)
    .filter(({ kind }) => kind === 'card')
    .slice(0, 1);

export function seed(): void {
  const businessId = BUSINESS.chenguang;
  addTemplate(
    { businessId, signer: 'staff', terms: EMPLOYMENT_CONTRACT, summary: '入职时签署，期限一年' },
    690,
  );
  addTemplate(
    { businessId, storeId: STORE.haidian, terms: SUMMER_CAMP, summary: '', orderType: 1, enabled: false },
    200,
  );

  const managerId = staffOf(PEOPLE.manager).id;
  const campers = enrolledIn(lessons.need(PLAN.camp)).slice(0, 12);
  campers
    .flatMap(({ memberId }) => cardOrderOf(memberId))
    .forEach((order, index) => {
      // Issue and signature take the order's own time, and the seal follows 1.4 hours later;
      // signing needs the contract that issuing returns.
      const contract = backdated(order.createdAt, () => issueContract(order, MEMBERSHIP_CONTRACT));
      backdated(order.createdAt, () => signContract(contract, SCRAWL));
      // The index counts orders, not campers. The second contract gets the failed filing and a log
      // line to match, so at least two card orders are needed for it to exist.
      backdated(order.createdAt + 1.4 * HOUR, () => {
        sealContract(contract, managerId);
        if (index !== 1) return;
        contract.filing = 'failed';
        logOperation('contract', contract.id, 'pdf_failed', { remark: '归档服务超时' });
      });
    });

  // Minutes into the day: 17 * 60 + 25 is 1045, or 17:25.
  const yesterday = momentOf(today(-1), 17 * 60 + 25);
  for (const order of cardOrderOf(memberFiles.need(STUDENT.parent.id).memberId)) {
    // Takes the fixed id that tests and guards look up, and is left unsealed for them.
    const contract = backdated(yesterday, () => issueContract(order, MEMBERSHIP_CONTRACT, CONTRACT.toSeal));
    backdated(yesterday + 12 * MINUTE, () => signContract(contract, SCRAWL));
  }
}
