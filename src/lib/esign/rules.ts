import { errorText } from '@/lib/load/errorText';

import type { EsignDetail } from './types';

const PLACEHOLDER =
  /<span\s[^>]*?\bdata-esign-placeholder=(["'])(customer-sign|merchant-seal)\1[^>]*>[\s\S]*?<\/span>/gi;

const PICTURE_URL = /^(data:image\/(png|jpeg);base64,[a-z0-9+/]+=*|https:\/\/\S+)$/i;

const escapeAttribute = (value: string) =>
  value.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;').replace(/>/g, '&gt;');

/** The contract's text with the signature and the seal drawn in. */
export function esignPreviewContent(contract: Pick<EsignDetail, 'content' | 'signUrl' | 'sealUrl'>): string {
  return contract.content.replace(PLACEHOLDER, (placeholder, _, name: string) => {
    const [url, alt] =
      name.toLowerCase() === 'customer-sign'
        ? [contract.signUrl, '客户签名']
        : [contract.sealUrl, '商户印章'];
    if (!PICTURE_URL.test(url)) return placeholder;
    const style = 'max-width:180px;max-height:100px;object-fit:contain;vertical-align:middle';
    return `<img alt="${alt}" src="${escapeAttribute(url)}" style="${style}">`;
  });
}

export const contractPage = (body: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>
  body { margin: 0; padding: 16px; font: 15px/1.7 system-ui, sans-serif; overflow-wrap: break-word }
  img { max-width: 100% }
</style>
<body>${body || '<p>暂无合同正文。</p>'}</body>`;

const TECHNICAL_REFUSAL = /businessid|business_id|validation|required|failed on the/i;

/** The backend's own messages are written for developers, so the member is told what to do instead. */
export function signFailureText(error: unknown): string {
  const message = errorText(error, '请稍后重试');
  return TECHNICAL_REFUSAL.test(message)
    ? '签署失败，请退出重新进入合同页再试；如仍失败请联系场馆。'
    : message;
}
