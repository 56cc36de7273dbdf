import { act, render, screen } from '@testing-library/react-native';

import { PrivatePage } from './PrivatePage.web';

test.each([
  ["the app's own site never reaches the tokens", 'https://app.test', { type: 'basic', ok: true }, false],
  ['another site keeps its origin', 'https://api.test', { type: 'opaque', ok: false }, true],
])('a page of %s, and has loaded', async (_, site, answer, keepsOrigin) => {
  // A site need not answer the app's own scripts.
  const fetch = async (_url: string, { mode }: RequestInit) =>
    mode === 'no-cors' ? answer : Promise.reject(new TypeError());
  Object.assign(globalThis, { fetch, location: new URL('https://app.test/work') });
  const onFailed = jest.fn();
  await render(<PrivatePage url={`${site}/esign/sign/a`} label="电子合同" onFailed={onFailed} />);
  await act(async () => {});
  const { sandbox } = screen.root!.queryAll(({ type }) => type === 'iframe')[0]!.props;
  expect(sandbox.includes('allow-same-origin')).toBe(keepsOrigin);
  expect(onFailed).not.toHaveBeenCalled();
});
