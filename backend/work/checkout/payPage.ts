// What a customer's phone shows behind a payment code. It plays WeChat and Alipay.

import qrcode from 'qrcode-generator';

import { yuanText } from '../../core/money.ts';
import { Refusal } from '../../core/refusal.ts';
import { escapeHtml } from '../../http/replies.ts';
import { publicPage } from '../../platform/share/layout.ts';

export function qrDataUri(link: string): string {
  const symbol = qrcode(0, 'L');
  symbol.addData(link);
  symbol.make();
  return `data:image/svg+xml;base64,${Buffer.from(symbol.createSvgTag({ cellSize: 8, margin: 16 })).toString('base64')}`;
}

interface Bill {
  payee: string;
  title: string;
  /** Null lets the customer type it. */
  cents: number | null;
}

/** Its form posts to the page's own address. */
export const payPage = ({ payee, title, cents }: Bill) =>
  publicPage({
    title: '付款',
    body: `<article><h1>${escapeHtml(payee)}</h1><p>${escapeHtml(title)}</p><form method="post">${
      cents === null
        ? '<input name="yuan" aria-label="金额（元）" placeholder="请输入金额（元）" inputmode="decimal" required>'
        : `<dl><dt>应付</dt><dd>¥${yuanText(cents)}</dd></dl>`
    }<button>确认付款</button></form></article>`,
  });

export const messagePage = (title: string, text: string, status?: number) =>
  publicPage({
    title,
    status,
    body: `<article><h1>${escapeHtml(title)}</h1><p>${escapeHtml(text)}</p></article>`,
  });

/** Shows a refusal as a page. */
export async function orRefusalPage(
  answer: () => Response | Promise<Response>,
  title = '无法付款',
): Promise<Response> {
  try {
    return await answer();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return messagePage(title, error.message, error.status);
  }
}

export const paidPage = (cents: number) => messagePage('支付成功', `已付款 ¥${yuanText(cents)}`);
