/*
 * Opens the same form in two tabs, saves a different field in each, and expects both changes to be
 * there when the form is opened again. The second tab still holds the old value of the field
 * changed in the first, so a save that sent back the whole form as loaded would undo that change.
 * `FORMS` describes the cases, and the loop at the end makes one test of each.
 */
import type { Page } from '@playwright/test';

import { EXTENSION } from '../../backend/work/calls/cast.ts';
import { TEMPLATE } from '../../backend/work/esign/cast.ts';
import { CANDIDATE } from '../../backend/work/hr/cast.ts';
import { LEAD } from '../../backend/work/leads/cast.ts';
import { button, expect, PEOPLE, STORE, test, textbox } from '../testing/test.ts';

type Field = [label: string, typed: string];

interface Form {
  who: (typeof PEOPLE)[keyof typeof PEOPLE];
  at: string;
  /** The buttons that lead from there to the form. */
  open?: (string | RegExp)[];
  /**
   * `theirs` is saved first, from the other tab, and `mine` second. They must name different
   * fields, both visible once the form is open again.
   */
  theirs: Field;
  mine: Field;
  /** Must be filled in for every save. */
  reason?: string;
  save: string;
}

const FORMS: Record<string, Form> = {
  'a profile': {
    who: PEOPLE.regular,
    at: '/profile/edit',
    theirs: ['昵称', '小雨'],
    mine: ['个人简介', '周末都在球场'],
    save: '保存修改',
  },
  'an athlete card': {
    who: PEOPLE.regular,
    at: '/athlete',
    open: ['编辑个人资料'],
    theirs: ['对外展示昵称', '小雨'],
    mine: ['球龄', '9'],
    save: '保存修改',
  },
  'an address': {
    who: PEOPLE.regular,
    at: `/mall/address-edit?sid=${STORE.chaoyang}&id=1`,
    theirs: ['收货人', '林先生'],
    mine: ['收货地址', '北京市朝阳区农展南路 7 号'],
    save: '保存',
  },
  'a lead': {
    who: PEOPLE.advisor,
    at: `/work/sales/customer/${LEAD.overdue.id}`,
    open: ['修改客资'],
    theirs: ['备注', '下午再联系'],
    mine: ['客户姓名', '宋女士'],
    save: '保存',
  },
  'a contract template': {
    who: PEOPLE.owner,
    at: `/work/store/esign-template-edit?id=${TEMPLATE.junior}`,
    theirs: ['合同摘要', '青少年学员'],
    mine: ['模板名称', '少儿培训协议'],
    save: '确定',
  },
  'an extension': {
    who: PEOPLE.manager,
    at: `/work/store/call-extension-edit?id=${EXTENSION.sales}`,
    theirs: ['用户 1 的权重', '9'],
    mine: ['备注', '团体订场'],
    save: '确定',
  },
  'a store target': {
    who: PEOPLE.owner,
    at: '/work/hq/store-targets',
    open: [/^设置.*朝阳公园店.*的目标$/],
    theirs: ['营收目标（元）', '910000'],
    mine: ['确消目标（元）', '820000'],
    save: '保存目标',
  },
  'a candidate': {
    who: PEOPLE.hr,
    at: `/work/hr/candidates?id=${CANDIDATE.interviewing}`,
    open: ['人才档案与 Offer'],
    theirs: ['学历', '硕士'],
    mine: ['工作经历', '三年少儿教练'],
    reason: '修改原因',
    save: '保存档案与变更记录',
  },
  'a template value': {
    who: PEOPLE.hr,
    at: '/work/hr/payroll',
    open: ['模板数值管理', /^编辑售卡提成/],
    theirs: ['常量值（金额填分）', '7'],
    mine: ['数值名称', '售卡提成'],
    save: '保存参数',
  },
};

/**
 * Presses the `open` buttons in their order, as each may only appear after the one before. Without
 * any, the address itself shows the form.
 */
async function openForm(page: Page, { at, open = [] }: Form) {
  await page.goto(at);
  for (const name of open) await button(page, name).click();
}

async function saveWith(page: Page, [label, typed]: Field, { reason, save }: Form) {
  await textbox(page, label).fill(typed);
  if (reason) await textbox(page, reason).fill('核对资料');
  // Listens before the press, and only counts a successful reply to a request whose body contains
  // the typed text. Other traffic and refused saves do not end the wait.
  const saved = page.waitForResponse((reply) => reply.ok() && !!reply.request().postData()?.includes(typed));
  await button(page, save).click();
  await saved;
}

for (const [what, form] of Object.entries(FORMS)) {
  test(`${what} keeps what another person changed while its form was open`, async ({ page, signIn }) => {
    await signIn(form.who);
    const other = await page.context().newPage();
    // Both forms are opened before either is saved, so the two start from the same values.
    for (const phone of [other, page]) await openForm(phone, form);
    // Had this form not loaded before the other tab saves, it might pick up the new value and the
    // test would prove nothing.
    await expect(textbox(page, form.mine[0])).toBeVisible();
    await saveWith(other, form.theirs, form);
    await saveWith(page, form.mine, form);
    // Loads the form afresh, so the values checked are not just what was typed into it.
    await openForm(page, form);
    for (const [label, typed] of [form.theirs, form.mine]) {
      await expect(textbox(page, label)).toHaveValue(typed);
    }
  });
}
