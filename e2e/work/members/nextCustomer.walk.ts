/*
 * Runs one scenario over a table of forms that work on a chosen member. Each entry in the table
 * says how its form opens and sorts its fields into those that outlive a change of member and
 * those that must not. The test fills them, chooses the same member again, then another one, and
 * compares the values after each choice.
 */
import type { Page } from '@playwright/test';

import { MEMBER } from '../../../backend/work/members/cast.ts';
import { PLAN } from '../../../backend/work/plans/cast.ts';
import { PLAY } from '../../../backend/work/plays/cast.ts';
import { TRIAL_LESSON } from '../../../backend/work/trials/cast.ts';
import { button, expect, PEOPLE, radio, sheet, tab, test, textbox } from '../../testing/test.ts';
import { block, openGrid } from '../courts/steps.ts';

const { keen, double } = MEMBER;

/**
 * Opens the picker from whichever label the form shows, before or after a member was chosen, and
 * finds the member by phone. It returns once the picker is hidden, so that the next fill does not
 * meet a sheet still closing.
 */
async function choose(page: Page, { phone }: { phone: string }) {
  const picker = sheet(page, '选择会员');
  await button(page, /^(选择|更换|已选)会员/).click();
  await textbox(page, '手机号或姓名').fill(phone);
  await button(picker, new RegExp(phone)).click();
  await expect(picker).toBeHidden();
}

interface Form {
  open: string | ((page: Page) => Promise<void>);
  /** Follows the choice of a member. */
  begin?: (page: Page) => Promise<void>;
  /** Stays when another member is chosen: mostly that puts a slip right. */
  typed?: Record<string, string>;
  /** Belongs to the member for whom it was entered. */
  hers?: Record<string, string>;
}

const FORMS: Record<string, Form> = {
  添加报名: {
    async open(page) {
      await page.goto(`/work/store/schedule/${PLAN.empty}`);
      await button(page, '添加报名').click();
    },
    typed: { 订单备注: '带孩子来' },
  },
  办卡: {
    open: `/work/store/recharge?memberId=${keen.id}`,
    hers: { '优惠金额（元）': '100', '赠送（课时）': '1' },
  },
  金额卡充值: {
    async open(page) {
      await page.goto(`/work/store/recharge?memberId=${keen.id}`);
      await tab(page, '金额卡充值').click();
    },
    // The stored-value card to top up hangs on the member, so it is picked again after each change
    // of member that the test makes.
    begin: (page) => radio(page, /订场储值卡.*余额/).click(),
    typed: { '充值金额（元）': '500', '赠送金额（元）': '20' },
  },
  预约体验: {
    open: `/work/store/trial-book?scheduleId=${TRIAL_LESSON.tomorrow}`,
    typed: { 备注: '膝盖有伤' },
    hers: { '体验价格（元）': '66' },
  },
  修改手机号码: { open: '/work/sales/member-phone', hers: { 新手机号码: '13700001234', 备注: '换号' } },
  场地预定: {
    async open(page) {
      await openGrid(page, 2);
      await block(page, '1号场 19:00').click();
      await button(page, '预定选中').click();
    },
    hers: { 订单备注: '自带球拍' },
  },
  约球报名: { open: `/work/sales/play-book?id=${PLAY.empty}`, hers: { 订单备注: '晚到十分钟' } },
  创建收款: {
    open: '/work/store/finance-general-new',
    typed: { '收款名称 *': '球拍', '金额（元）*': '88' },
    hers: { 订单备注: '两支球拍' },
  },
};

test('another member in an open form keeps what was typed, but not what belongs to the one before', async ({
  page,
  signIn,
}) => {
  // Eight forms are walked within one test, which needs more than the usual time limit.
  test.slow();
  await signIn(PEOPLE.manager);
  for (const [name, { open, begin, typed = {}, hers = {} }] of Object.entries(FORMS)) {
    await test.step(name, async () => {
      await (typeof open === 'string' ? page.goto(open) : open(page));
      await choose(page, keen);
      await begin?.(page);
      const entered = Object.entries({ ...typed, ...hers });
      for (const [field, value] of entered) await textbox(page, field).fill(value);

      // Choosing the member who is already there must clear nothing, neither typed nor hers.
      await choose(page, keen);
      for (const [field, value] of entered) await expect(textbox(page, field)).toHaveValue(value);

      await choose(page, double);
      // With a card to pick, the fields are read after going from keen to double and back, since
      // the card belongs to keen.
      if (begin) {
        await choose(page, keen);
        await begin(page);
      }
      for (const [field, value] of Object.entries(typed)) {
        await expect(textbox(page, field)).toHaveValue(value);
      }
      for (const [field, value] of Object.entries(hers)) {
        // Asks for "not the old value" rather than for an empty field, because a form may fill in
        // a value of its own for the new member.
        await expect(textbox(page, field)).not.toHaveValue(value);
      }
    });
  }
});
