import type { Page } from '@playwright/test';

import { settings } from '../../backend/settings.ts';
import { answerAlert, button, expect } from '../testing/test.ts';

export const { smsCode: SMS_CODE, seedPassword: PASSWORD } = settings;

export const field = (page: Page, name: string | RegExp) =>
  page.getByLabel(name, { exact: true }).filter({ visible: true });

export const stored = (page: Page, key: string) => page.evaluate((name) => localStorage.getItem(name), key);

export async function askForCode(page: Page): Promise<void> {
  await button(page, '获取验证码').last().click();
  await expect(button(page, /^\d+s$/)).toBeDisabled();
}

/**
 * On the login screen, as it opens for someone who last used a code. The page is see-through: the form beneath it is
 * still drawn, perhaps with fields of the same names.
 */
export async function loginByCode(page: Page, phone: string): Promise<void> {
  await expect(button(page, '登录 / 注册')).toBeVisible();
  await field(page, '手机号').last().fill(phone);
  // A sheet that is still fading out may hold a ticked box of its own.
  await page.getByRole('checkbox', { checked: false }).last().click();
  await askForCode(page);
  await field(page, '验证码').last().fill(SMS_CODE);
  await button(page, '登录 / 注册').click();
  await expect(page).not.toHaveURL(/login/);
}

/** On the settings screen. */
export async function logOut(page: Page): Promise<void> {
  await button(page, '退出登录').click();
  await answerAlert(page, '确定要退出当前账号吗？', '退出');
  await expect(button(page, '退出登录')).toBeHidden();
}
