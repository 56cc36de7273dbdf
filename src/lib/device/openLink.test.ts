import { Linking } from 'react-native';

import { openLink } from './openLink';

test('only web links leave the app', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  for (const url of ['javascript:alert(1)//https://a.test', 'intent://pay', 'file:///data', '//a.test', '']) {
    expect(await openLink(url)).toBe(false);
  }
  expect(await openLink(' HTTPS://a.test/x ')).toBe(true);
  expect(openURL.mock.calls).toEqual([['HTTPS://a.test/x']]);
});
