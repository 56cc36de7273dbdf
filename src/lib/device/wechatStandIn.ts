import { confirmAction } from '@/lib/dialog/alerts';
import { JSON_TYPE, readEnvelope, send } from '@/lib/http/send';
import { TIME_LIMIT_MS, withTimeLimit } from '@/lib/http/timeLimit';
import { record, text, type Raw } from '@/lib/read/fields';
import { settings } from '@/lib/settings';

import type { WechatSdk } from './wechat.types';

async function pullLever(name: string, values: object): Promise<Raw> {
  const { status, msg, data } = record(
    await withTimeLimit(TIME_LIMIT_MS.read, async (signal) =>
      readEnvelope(
        await send(`${settings.apiBase}/world/${name}`, {
          method: 'POST',
          headers: JSON_TYPE,
          body: values,
          signal,
        }),
      ),
    ),
  );
  if (status !== 0) throw new Error(text(msg, '模拟微信不可用'));
  return record(data);
}

async function ask(title: string, message: string, confirmText: string): Promise<void> {
  if (!(await confirmAction({ title: `${title}（模拟）`, message, confirmText }))) {
    throw new Error('用户取消');
  }
}

async function confirmTicket(ticket: string, title: string, confirmText: string): Promise<void> {
  const { summary } = await pullLever('wechat-shows', { ticket });
  await ask(title, text(summary), confirmText);
  await pullLever('wechat-user-confirms', { ticket });
}

/** Plays WeChat in a browser: a dialog takes the place of its page, and the stand-in backend hears the answer. */
export const wechatStandIn: WechatSdk = {
  registerApp() {},
  isWechatInstalled: async () => true,
  pay: ({ prepayId }) => confirmTicket(prepayId, '微信支付', '确认支付'),
  confirmTransfer: (transfer) => confirmTicket(transfer.package, '微信收款', '确认收款'),
  async authorize({ state }) {
    await ask('微信授权', '申请使用你的微信昵称和头像', '允许');
    const { code } = await pullLever('wechat-user-authorises', {});
    return { code, state };
  },
};
