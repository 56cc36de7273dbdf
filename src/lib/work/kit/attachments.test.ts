import {
  ATTACHMENT_MAX_BYTES,
  attachmentFileName,
  attachmentHint,
  attachmentRejectReason,
  base64ImageMime,
  dataUrlBytes,
} from './attachments';

const MB = 1024 * 1024;
const inline = (bytes: number) => `data:image/png;base64,${'AAAA'.repeat(bytes / 3)}`;

test.each([
  ['data:image/png;base64,QUJD', 3],
  ['data:image/png;base64,QUI=', 2],
  ['data:image/png;base64,QQ==', 1],
  ['data:image/png;base64,==', 0],
  ['data:image/png;base64,', 0],
  ['data:QUJD', 0],
  ['https://files.example/a,QUJD', 0],
])('%s weighs %d bytes', (url, bytes) => expect(dataUrlBytes(url)).toBe(bytes));

test('the type of inline data is told from its first bytes', () => {
  const starts = ['/9j/4AAQ', 'iVBORw0KGgoAAA', 'UklGRiQA', 'R0lGODlh', undefined];
  expect(starts.map(base64ImageMime)).toEqual(['image/jpeg', 'image/png', 'image/webp', '', '']);
});

test('both inline limits allow their exact value, and links weigh nothing', () => {
  const held = [inline(21 * MB), 'https://files.example/a.png'];
  expect(attachmentRejectReason(ATTACHMENT_MAX_BYTES)).toBe('');
  expect(attachmentRejectReason(ATTACHMENT_MAX_BYTES + 1)).toBe('图片超过 10MB，请裁剪或压缩后重新选择');
  expect(attachmentRejectReason(9 * MB, held)).toBe('');
  expect(attachmentRejectReason(9 * MB + 1, held)).toBe('附件合计不能超过 30MB，请压缩或减少附件后再添加');
});

test.each([
  [undefined, '。'],
  [{ max: 3 }, '，最多 3 个。'],
  [{ max: 5, pdfOnWeb: true }, '，最多 5 个，合计不超过 30MB。PDF 请到网页端上传。'],
])('the hint for %j names only the limits that can be met', (limits, end) => {
  expect(attachmentHint(limits)).toBe(`支持 PNG、JPEG、WebP，单个不超过 10MB${end}`);
});

test('a picked image goes by its reported type, else by its path', () => {
  const name = (uri: string, mimeType?: string, fileSize?: number) =>
    attachmentFileName({ uri, mimeType, fileSize }, 5);
  expect(name('/a.PNG')).toBe('attachment.png');
  expect(name('/a.webp')).toBe('attachment.jpeg');
  expect(name('/a.png', 'image/webp', 5 * MB)).toBe('attachment.webp');
  expect(() => name('/a.png', 'image/png', 5 * MB + 1)).toThrow('单张图片不能超过 5MB');
  expect(() => name('/a.png', 'image/gif')).toThrow('请选择 JPEG、PNG 或 WebP 图片');
});
