import { fakeServer, platformReply } from '@/testing/fakeServer';

import { getEsignDownloadUrl } from './api';
import { formatEsignTime, parseEsign } from './parse';
import { esignPreviewContent } from './rules';

it.each([
  [{ need_sign: '1' }, { signed: false, needSign: true }],
  [
    { list: [{ content: 'no' }], esign: { m_sign_status: 2, content: '正文' } },
    { signed: true, content: '正文' },
  ],
  [{ content: null, esign: { content: '正文' } }, { content: '' }],
])('reads the contract %j', (reply, expected) => {
  expect(parseEsign(reply, 1)).toMatchObject(expected);
});

it("writes a sign time on China's clock, in whatever form it came", () => {
  const moment = Date.parse('2024-05-06T00:03:07+08:00');
  for (const sent of [moment, String(moment / 1000), '2024-05-06 00:03:07', '2024-05-05T16:03:07Z']) {
    expect(formatEsignTime(sent)).toBe('2024/5/6 00:03:07');
  }
  expect([0, '', null, 'soon', 1e30].map(formatEsignTime).join('')).toBe('');
});

it.each([
  ['data:image/png;base64,AAA=', 'data:image/png;base64,AAA='],
  ['https://a.example/?"><b>&$&', 'https://a.example/?&quot;&gt;&lt;b&gt;&amp;$&amp;'],
  ['data:image/svg+xml;base64,AAA', null],
  ['https://a.example/ onerror=x', null],
  ['javascript:alert(1)', null],
])('draws the signature %s as %s', (signUrl, source) => {
  const seal = '<span data-esign-placeholder="merchant-seal">章</span>';
  const content = `<SPAN class='x' data-esign-placeholder='customer-sign'>\n签名</SPAN>${seal}`;
  const preview = esignPreviewContent({ content, signUrl, sealUrl: '' });
  expect(/^<img alt="客户签名" src="([^"]*)"/.exec(preview)?.[1] ?? null).toBe(source);
  expect(preview.endsWith(source ? seal : content)).toBe(true);
});

it.each(['/v1/platform/esign-download/a/b', '@evil.example/v1/platform/esign-download/a', undefined])(
  'opens no download at %s',
  async (path) => {
    fakeServer({ '/v1/platform/esign/1/download-link': () => platformReply({ path }) });
    await expect(getEsignDownloadUrl(1, 1)).rejects.toThrow('合同下载地址无效');
  },
);
