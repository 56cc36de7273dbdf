/*
 * Builds the example documents by replaying their lives through the functions that the routes also
 * call, so that steps and events come about as they would in use. One group is carried to an end
 * or to full approval, the other is left at various points along the way. Each action is set on a
 * past day or earlier today, and the actions on one document must follow in time order, each by
 * the person whose turn it is. The applications themselves come from the builders in
 * seedApplications.
 */
import { PEOPLE } from '../../core/cast.ts';
import { DAY, now, today } from '../../core/clock.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { staffOf, type Staff } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import { decide, sendBack, withdraw } from '../approvals/chain.ts';
import { addSigners, handOver } from '../approvals/signers.ts';
import { earlierToday, onDay } from '../finance/seed.ts';
import { DOCUMENT } from './cast.ts';
import { addRemark, raiseDocument, recordPayout, settleCost } from './handling.ts';
import type { Application, FinanceDocument } from './records.ts';
import {
  EXPENSE,
  fundTransfer,
  invoiceRequest,
  paper,
  payment,
  pdf,
  reimbursement,
  sealRequest,
} from './seedApplications.ts';

/**
 * The application is filled in inside the onDay callback, not before it, so the dates and months
 * it takes from the clock are read there. The id comes after the spread so that the fixed one
 * holds, which lets other code name the document.
 */
const raise = (id: number, daysAgo: number, applicant: Staff, fill: (applicant: Staff) => Application) =>
  onDay(daysAgo, 10, () => raiseDocument(applicant, { ...fill(applicant), id }));

/**
 * Decides the current step, so it works only when it is this person's turn.
 */
const consent = ({ chain }: FinanceDocument, by: Staff, note: string) =>
  decide(chain, by, { approved: true, note });

/**
 * Finance has to come before the owner, as each consent settles the step then open. Any step of a
 * manager must already be passed.
 */
function passHeadOffice(document: FinanceDocument, daysAgo: number): void {
  onDay(daysAgo, 11, () => consent(document, staffOf(PEOPLE.finance), '金额与附件核对无误'));
  onDay(daysAgo, 16, () => consent(document, staffOf(PEOPLE.owner), '同意'));
}

/**
 * Covers a document that is paid, one rejected, one withdrawn, and two approved but not paid out.
 */
function seedEnded(): void {
  const advisor = staffOf(PEOPLE.advisor);
  const manager = staffOf(PEOPLE.manager);
  const finance = staffOf(PEOPLE.finance);

  // Raised by an advisor, so the manager consents first at 15:00 the same day; head office follows
  // a day later, and the payout two days after that.
  const paid = raise(DOCUMENT.paid, 26, advisor, () =>
    reimbursement(advisor, {
      title: '社区地推物料报销',
      content: '周末社区地推垫付展架两个、宣传单页 2000 份。',
      yuan: 860,
      seller: '北京印客图文有限公司',
      expenseType: EXPENSE.marketing,
      cost: { kind: 'other_cost', months: 1 },
    }),
  );
  onDay(26, 15, () => consent(paid, manager, '事先同意过'));
  passHeadOffice(paid, 25);
  onDay(23, 14, () => {
    // Built once and used twice, so the number printed on the receipt matches the one recorded
    // with the payout.
    const bankReference = `${today().replaceAll('-', '')}00418273`;
    const receipt = paper('付款电子回单', {
      收款人: paid.payee,
      金额: yuanWithUnit(paid.amount),
      流水号: bankReference,
    }).url;
    settleCost(paid, finance, true, '计入当月费用');
    recordPayout(paid, finance, { paidAt: now(), bankReference, receipt }, '已转入工资卡');
  });

  // The applicant is the manager, so no manager's consent is replayed and finance is the first to
  // decide.
  const rejected = raise(DOCUMENT.rejected, 19, manager, () =>
    payment(manager, {
      title: '朝阳公园店休息区沙发申请付款 12800 元',
      content: '休息区沙发使用三年，计划整体更换。',
      yuan: 12_800,
      seller: '北京木言家具有限公司',
      expenseType: EXPENSE.upkeep,
    }),
  );
  onDay(18, 11, () =>
    decide(rejected.chain, finance, { approved: false, note: '超出本季度预算，请先询价翻新' }),
  );

  const withdrawn = raise(DOCUMENT.withdrawn, 14, advisor, () =>
    reimbursement(advisor, {
      title: '拜访企业客户交通费',
      content: '两次拜访企业客户的打车费。',
      yuan: 146,
      seller: '北京畅行出租汽车有限公司',
      expenseType: EXPENSE.daily,
    }),
  );
  // Two hours after filing and before anyone has decided.
  onDay(14, 12, () => withdraw(withdrawn.chain, advisor, '少了一张发票，凑齐后再报'));

  // Approved in full and never paid out, which is what puts it among the approvedPayments that
  // optionsWire offers the advisor.
  const linkable = raise(DOCUMENT.linkable, 9, advisor, () =>
    payment(advisor, {
      title: '朝阳公园店会员赛奖品申请付款 3000 元',
      content: '会员赛前八名的奖杯、球包和吸汗带。',
      yuan: 3000,
      advanced: true,
      seller: '北京跃动体育用品有限公司',
      expenseType: EXPENSE.marketing,
    }),
  );
  onDay(9, 14, () => consent(linkable, manager, '在活动预算内'));
  passHeadOffice(linkable, 8);

  // The cost of 7200 yuan over 3 months becomes three allocations of 240,000, the 2400 yuan a
  // month that the text mentions. It stops after approval, with neither its cost settled nor a
  // payout recorded.
  const toPay = raise(DOCUMENT.toPay, 6, manager, () =>
    payment(manager, {
      title: '朝阳公园店季度保洁申请付款 7200 元',
      content: '场地与更衣室保洁外包，按季度预付，每月 2400 元。',
      yuan: 7200,
      seller: '北京洁诚物业服务有限公司',
      expenseType: EXPENSE.upkeep,
      cost: { kind: 'operation', months: 3 },
    }),
  );
  passHeadOffice(toPay, 5);
  const files = [pdf('保洁服务合同', [`乙方：${toPay.payee}`, toPay.content])];
  const note = `@${finance.name} 合同已签好，对方希望这周内到账，麻烦安排一下`;
  // The name in the note is plain text; the list of ids is what carries the mention.
  onDay(1, 10, () => addRemark(toPay, manager, { note, files }, [finance.id]));
}

function seedUnderWay(): void {
  const advisor = staffOf(PEOPLE.advisor);
  const manager = staffOf(PEOPLE.manager);
  const finance = staffOf(PEOPLE.finance);
  const hr = staffOf(PEOPLE.hr);
  const coach = staffOf(PEOPLE.coach);
  const operations = staffOf(PEOPLE.operations);

  const countersigned = raise(DOCUMENT.countersigned, 4, advisor, () =>
    payment(advisor, {
      title: '朝阳公园店销售培训申请付款 4800 元',
      content: '外请讲师为顾问和教练做两天体验课转化培训。',
      yuan: 4800,
      seller: '北京知行企业管理咨询有限公司',
      expenseType: EXPENSE.daily,
    }),
  );
  // The manager passes the step on instead of deciding it, so from here hr is the one who acts.
  onDay(4, 15, () => handOver(countersigned.chain, manager, { toId: hr.id, note: '培训预算归人事管' }));
  // Two signers are placed ahead of hr's own step, and mode "all" asks for both. Only the coach
  // consents below, so operations is still awaited.
  onDay(3, 10, () =>
    addSigners(countersigned.chain, hr, {
      ids: [coach.id, operations.id],
      position: 'before',
      mode: 'all',
      note: '请确认培训内容和排期',
    }),
  );
  onDay(2, 17, () => consent(countersigned, coach, '教练这两天可以调课参加'));

  const returned = raise(DOCUMENT.returned, 3, advisor, () =>
    reimbursement(advisor, {
      title: '体验课饮用水和毛巾报销',
      content: '亲子体验课垫付饮用水 10 箱、毛巾 30 条。',
      yuan: 538,
      seller: '北京惠邻商贸有限公司',
      expenseType: EXPENSE.daily,
    }),
  );
  // No supplement follows, so the document stays with the advisor.
  onDay(2, 11, () => sendBack(returned.chain, manager, { note: '只有发票，请补上购物小票' }));

  // These two builders take the applicant themselves, so they are passed as they are.
  raise(DOCUMENT.transfer, 2, finance, fundTransfer);
  raise(DOCUMENT.seal, 1, manager, sealRequest);
  // Not done with raise, because an invoice request has to bring its steps. The deadline is
  // counted from now() inside the callback.
  onDay(1, 14, () =>
    raiseDocument(
      manager,
      { ...invoiceRequest(), id: DOCUMENT.invoice },
      { steps: [{ title: '财务审核', assigneeId: finance.id, dueAt: now() + 7 * DAY }] },
    ),
  );

  const lamps = payment(manager, {
    title: '朝阳公园店球场灯具更换申请付款 5600 元',
    content: '3 号、4 号场共 8 盏灯光衰严重，含灯具与高空安装。',
    yuan: 5600,
    seller: '北京明达照明工程有限公司',
    expenseType: EXPENSE.upkeep,
    cost: { kind: 'operation', months: 1 },
  });
  // No decision follows, so the request waits at its first step, which for a manager's own
  // document is finance.
  earlierToday(180, () => raiseDocument(manager, { ...lamps, id: DOCUMENT.atFinance }));
  const balls = reimbursement(advisor, {
    title: '训练用球报销',
    content: '体验课用球不够，临时垫付训练球两箱。',
    yuan: 720,
    seller: '北京跃动体育用品有限公司',
    expenseType: EXPENSE.daily,
    cost: { kind: 'other_cost', months: 1 },
  });
  // An advisor's document starts with the manager, and it is left there.
  earlierToday(45, () => raiseDocument(advisor, { ...balls, id: DOCUMENT.atManager }));
}

export function seedDocuments(): void {
  // Both groups run inside the wrapper, so the replayed steps do not send staff notices.
  withoutStaffNotices(() => {
    seedEnded();
    seedUnderWay();
  });
}
