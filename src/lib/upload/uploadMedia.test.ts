import { fakeServer, gatewayError, noNetwork, platformReply } from '@/testing/fakeServer';

import { uploadMedia } from './uploadMedia';

const mockFile = { size: 5, appendTo: jest.fn(), postFromDisk: jest.fn() };
jest.mock('@/lib/device/localFile', () => ({ openLocalFile: async () => mockFile }));

const PUBLIC_URL = 'https://relay.test/relay/a.jpg';
const FORM = { url: 'https://primary.test/primary', fields: { key: 'a.jpg' } };
const POLICY = { key: 'a.jpg', host: 'https://relay.test/relay/', cos_form: FORM };

test.each([
  ['the primary target takes it', {}, platformReply, 5, ['/primary'], PUBLIC_URL],
  ['the primary target is unreachable', {}, noNetwork, 5, ['/primary', '/relay/'], PUBLIC_URL],
  ['the primary target refuses', {}, () => gatewayError(403), 5, ['/primary'], '上传失败 (403)'],
  ['only a part arrives', {}, platformReply, 3, ['/primary'], '上传不完整，请重试'],
  [
    'the form is not encrypted',
    { cos_form: { ...FORM, url: 'http://p.test' } },
    noNetwork,
    5,
    ['/relay/'],
    PUBLIC_URL,
  ],
  [
    'the form is for another key',
    { cos_form: { ...FORM, fields: {} } },
    noNetwork,
    5,
    ['/relay/'],
    PUBLIC_URL,
  ],
  ['there is no target', { host: null, cos_form: null }, noNetwork, 5, [], '获取上传凭证失败'],
])('%s', async (_, changes, primary, storedBytes, posts, outcome) => {
  const log = fakeServer({
    '/v1/file/img/upload-policy': () => platformReply({ ...POLICY, ...changes }),
    '/primary': primary,
    '/relay/a.jpg': () => new Response(null, { headers: { 'content-length': String(storedBytes) } }),
  });
  expect(await uploadMedia('/tmp/a.jpg', 'image', 'a.jpg').catch(({ message }) => message)).toBe(outcome);
  expect(log.filter(({ method }) => method === 'POST').map(({ path }) => path)).toEqual(posts);
});

test('a video goes up from the disk, to the second target when the first is unreachable', async () => {
  fakeServer({
    '/v1/file/img/upload-policy': () => platformReply(POLICY),
    '/relay/a.jpg': () => new Response(null, { headers: { 'content-length': '5' } }),
  });
  mockFile.appendTo.mockClear();
  mockFile.postFromDisk.mockRejectedValueOnce(new Error('unreachable')).mockResolvedValueOnce(204);
  expect(await uploadMedia('/tmp/a.mp4', 'video', 'a.mp4')).toBe(PUBLIC_URL);
  expect(mockFile.appendTo).not.toHaveBeenCalled();
});
