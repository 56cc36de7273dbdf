import { Linking } from 'react-native';

import { useAlertQueue } from '@/lib/dialog/alerts';

import { dial } from './dial';

test('the dialler gets the bare number; a device without one shows it', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  for (const phone of ['+86 138-0000+0001', '(010) 6500-1234,801']) await dial(phone);
  expect(openURL.mock.calls).toEqual([['tel:+8613800000001'], ['tel:01065001234,801']]);
  expect(useAlertQueue.getState()).toEqual([]);

  openURL.mockRejectedValueOnce(new Error('No Activity found to handle Intent'));
  const called = dial('010-65001234');
  await Promise.resolve().then(() => Promise.resolve());
  const [alert] = useAlertQueue.getState();
  expect(alert?.message).toContain('010-65001234');
  alert?.answer();
  await called;
});
