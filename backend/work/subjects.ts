import type { Subject } from '../http/subject.ts';
import { workApprovals } from './approvals/subject.ts';
import { workAssistant } from './assistant/subject.ts';
import { workCalls } from './calls/subject.ts';
import { workCards } from './cards/subject.ts';
import { printing } from './checkout/printing/subject.ts';
import { workClasses } from './classes/subject.ts';
import { checkout } from './checkout/subject.ts';
import { cardSale } from './checkout/sale/subject.ts';
import { workCoaching } from './coaching/subject.ts';
import { workComplaints } from './complaints/subject.ts';
import { workCore } from './core/subject.ts';
import { workCourts } from './courts/subject.ts';
import { workEsign } from './esign/subject.ts';
import { costHandoffs } from './documents/handoffs/subject.ts';
import { leaseContracts } from './documents/leases/subject.ts';
import { workDocuments } from './documents/subject.ts';
import { generalReceipts } from './finance/general/subject.ts';
import { finance } from './finance/subject.ts';
import { groupBuying } from './groupbuy/subject.ts';
import { advisorHome } from './home/advisor/subject.ts';
import { hrHome } from './home/hr/subject.ts';
import { financeHome } from './home/hq/subject.ts';
import { storeHome } from './home/store/subject.ts';
import { workHome } from './home/subject.ts';
import { staffAccounts } from './hq/staff/subject.ts';
import { headOffice } from './hq/subject.ts';
import { hrOffice } from './hr/hrOffice.ts';
import { hrRecords } from './hr/hrRecords.ts';
import { hr } from './hr/subject.ts';
import { workInvoices } from './invoices/subject.ts';
import { workKit } from './kit/subject.ts';
import { workLeads } from './leads/subject.ts';
import { workMembers } from './members/subject.ts';
import { payroll } from './payroll/subject.ts';
import { workPlans } from './plans/subject.ts';
import { workPlays } from './plays/subject.ts';
import { operations } from './operations/subject.ts';
import { reports } from './reports/subject.ts';
import { targets } from './targets/subject.ts';
import { workTrials } from './trials/subject.ts';
import { workTournaments } from './tournaments/subject.ts';

/** What staff work with, in the order of seeding: a subject comes after those it builds on. */
// prettier-ignore
export const workSubjects: readonly Subject[] = [
  workKit,
  workCore,
  workLeads,
  workMembers,
  workCards,
  finance,
  workInvoices,
  workApprovals,
  workCourts,
  workPlans,
  workClasses,
  workPlays,
  workTrials,
  workCoaching,
  workComplaints,
  workEsign,
  hr,
  payroll,
  checkout,
  printing,
  cardSale,
  generalReceipts,
  workDocuments,
  costHandoffs,
  leaseContracts,
  workTournaments,
  groupBuying,
  workCalls,
  reports,
  targets,
  operations,
  advisorHome,
  hrHome,
  workHome,
  workAssistant,
  staffAccounts,
  headOffice,
  financeHome,
  storeHome,
  hrRecords,
  hrOffice,
];
