// A contract as it is read: on the screen, and as a PDF.

import { readFileSync } from 'node:fs';

import { dateTimeText } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { members } from '../../core/people.ts';
import { staffMembers } from '../../core/staff.ts';
import { businesses, stores } from '../../core/stores.ts';
import { escapeHtml } from '../../http/replies.ts';
import type { Contract, Signer } from './contracts.ts';
import { textPdf } from './pdf.ts';
import type { ContractTemplate } from './templates.ts';

/**
 * The path is resolved against this module, not the working directory. The pictures are read once
 * while the module loads, so a missing one stops the import.
 */
const pngDataUrl = (file: string) =>
  `data:image/png;base64,${readFileSync(new URL(file, import.meta.url), 'base64')}`;

export const SEAL = pngDataUrl('./seal.png');
/** `PEOPLE.regular`'s. */
export const SAMPLE_SIGNATURE = pngDataUrl('./signature.png');
/** Could be anybody's. */
export const SCRAWL = pngDataUrl('./scrawl.png');

/**
 * Plain text that is not yet escaped: `html` escapes it, while the PDF takes it as it is. Staff
 * contracts end after the two parties, as they have no order to describe.
 */
function preamble({ businessId, signer }: Contract): string[] {
  const business = businesses.need(businessId).name;
  if (signer.kind === 'staff') {
    return [`甲方：${business}`, `乙方：${staffMembers.need(signer.staffId).name}`];
  }
  const order = orders.need(signer.orderId);
  // The name in the member's file at this business comes first. With no file, or an empty name in
  // it, the nickname stands in.
  return [
    `甲方：${business} · ${stores.need(order.storeId).name}`,
    `乙方：${fileOf(signer.memberId, businessId)?.name || members.need(signer.memberId).nickname}`,
    `购买内容：${order.title}`,
    `金额：${yuanWithUnit(order.amount - order.discount)}`,
  ];
}

const BLANK = '＿＿＿＿＿＿';

/**
 * The seal and the signature are ready markup and are inserted unchanged, with a blank line as the
 * default. A contract signed by consent has no signature row at all.
 */
function html(
  { name, clauses, handwritten }: ContractTemplate,
  parties: string[],
  seal = BLANK,
  signature = BLANK,
) {
  return [
    `<h2 style="text-align:center">${escapeHtml(name)}</h2>`,
    `<p>${parties.map(escapeHtml).join('<br>')}</p>`,
    ...clauses.map(([heading, text]) => `<p><b>${heading}</b><br>${text}</p>`),
    `<p>甲方（盖章）：<span data-esign-placeholder="merchant-seal">${seal}</span></p>`,
    handwritten
      ? `<p>乙方（签名）：<span data-esign-placeholder="customer-sign">${signature}</span></p>`
      : '',
  ].join('');
}

/**
 * Leaves both places blank even after signing, because the app gets the seal and the signature as
 * separate fields.
 */
export const contractHtml = (contract: Contract) => html(contract.template, preamble(contract));

const drawn = (url: string, alt: string) =>
  `<img alt="${alt}" src="${url}" style="height:80px;vertical-align:middle">`;

/** With the seal and the signature that it has so far. */
export const signedHtml = (contract: Contract) =>
  html(
    contract.template,
    preamble(contract),
    contract.sealedAt ? drawn(SEAL, '商户印章') : BLANK,
    contract.signature ? drawn(contract.signature, '客户签名') : BLANK,
  );

/**
 * The same lines that `preamble` writes, with placeholders for the values. The two have to be
 * changed together, or a preview will differ from the contract.
 */
export const templateHtml = (template: ContractTemplate, signer: Signer['kind']) =>
  html(
    template,
    signer === 'staff'
      ? ['甲方：{{商户名称}}', '乙方：{{员工姓名}}']
      : [
          '甲方：{{商户名称}} · {{门店名称}}',
          '乙方：{{会员姓名}}',
          '购买内容：{{订单名称}}',
          '金额：{{订单金额}} 元',
        ],
  );

/**
 * The time is passed in because `signedAt` on the contract may be null, so the caller has to check
 * it first. The PDF carries no pictures: the closing sentence records the signing. Headings and
 * clause texts become paragraphs in turn, and the empty strings become empty lines.
 */
export function contractPdf(contract: Contract, signedAt: number): string {
  const { name, clauses } = contract.template;
  const closing = `乙方已于 ${dateTimeText(signedAt)} 完成电子签署。`;
  return textPdf([name, '', ...preamble(contract), '', ...clauses.flat(), '', closing]);
}
