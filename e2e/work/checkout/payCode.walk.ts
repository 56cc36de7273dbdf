/*
 * Feeds Chromium a made-up camera picture of a payment code and lets the desk page charge what it
 * reads there. `filmOf` draws the QR code as raw video, the worker fixture writes it to a
 * temporary file and starts the browser with it, and the test then goes from a typed code that is
 * declined to a scanned one that pays. All requests are recorded along the way, so the end can
 * count the charges and see where the page has been calling.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import qrcode from 'qrcode-generator';

import { COURT_ORDER } from '../../../backend/platform/booking/cast.ts';
import { BROWSER_ARGS, findBrowser } from '../../testing/browser.ts';
import { button, expect, PEOPLE, test as base, text, textbox } from '../../testing/test.ts';
import { orderPay, showCode, statusForMember } from './deskSteps.ts';

const SIDE = 480;
const MODULE = 12;
const MARGIN = 110;

/** One frame of uncompressed video that shows a QR code. */
function filmOf(content: string): Buffer {
  // Type 0 lets the library choose the smallest QR version that holds the content, so the module
  // count is read afterwards and not assumed.
  const code = qrcode(0, 'M');
  code.addData(content);
  code.make();
  const count = code.getModuleCount();
  const light = Uint8Array.from({ length: SIDE * SIDE }, (_, n) => {
    // Turns a pixel's index into its module. At 110 pixels the result is 0, at 122 it is 1, and at
    // 109 it is -1, which falls outside the code and is painted light as part of the quiet border.
    const [row = 0, column = 0] = [n / SIDE, n % SIDE].map((at) => Math.floor((at - MARGIN) / MODULE));
    return Math.min(row, column) >= 0 && Math.max(row, column) < count && code.isDark(row, column) ? 16 : 235;
  });
  const head = `YUV4MPEG2 W${SIDE} H${SIDE} F10:1 Ip A1:1 C420jpeg\nFRAME\n`;
  // With 4:2:0 sampling the brightness plane of 480 × 480 = 230,400 bytes is followed by two
  // colour planes of a quarter each, 115,200 bytes together. The value 128 makes them neutral, so
  // the picture is grey-scale.
  return Buffer.concat([Buffer.from(head), light, Buffer.alloc((SIDE * SIDE) / 2, 128)]);
}

const test = base.extend({
  launchOptions: [
    async ({ browserName: _ }, run) => {
      // Launch options belong to the worker, so the film is written once per worker, before its
      // browser starts. The folder is removed after `run` returns, when the browser no longer
      // needs the file.
      const folder = mkdtempSync(path.join(tmpdir(), 'pay-code-'));
      const film = path.join(folder, 'code.y4m');
      writeFileSync(film, filmOf('281234567890123456'));
      await run({
        executablePath: findBrowser(),
        args: [...BROWSER_ARGS, `--use-file-for-fake-video-capture=${film}`],
      });
      rmSync(folder, { recursive: true });
    },
    { scope: 'worker' },
  ],
});

test("the camera reads the customer's Alipay code with our own decoder, and charges it once", async ({
  page,
  backend,
  signIn,
}) => {
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await signIn(PEOPLE.academic);
  await page.goto(orderPay('space', COURT_ORDER.unpaid));
  await showCode(page, '支付宝');

  // Differs from the filmed code in its last digit alone, 0 instead of 6. The backend declines
  // this one, and the order stays open for the scan.
  await textbox(page, '付款码').fill('2812 3456 7890 1234 50');
  await button(page, '扣款').click();
  await expect(text(page, '顾客余额不足，请换一种付款方式')).toBeVisible();
  await button(page, '扫顾客付款码').click();
  await expect(text(page, /^相机(权限未开启|暂不可用)/)).toBeVisible();
  // Without camera permission the decoder must not have been fetched yet.
  expect(asked.filter((url) => url.endsWith('.wasm'))).toEqual([]);

  await page.context().grantPermissions(['camera']);
  await button(page, '扫顾客付款码').click();
  await expect(page).toHaveURL(/\/work$/, { timeout: 40_000 });
  expect(await statusForMember(backend, COURT_ORDER.unpaid)).toBe('paid');
  // Two charges in all: the declined typed code and the scanned one. A camera that reads the same
  // code in frame after frame must not add a third.
  expect(asked.filter((url) => url.endsWith('/alipay-barcode'))).toHaveLength(2);
  expect(asked.filter((url) => url.startsWith('http') && !url.startsWith(backend.url))).toEqual([]);
});
