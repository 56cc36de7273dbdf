import { useAlertQueue } from '@/lib/dialog/alerts';

import { askWithReason } from './askWithReason';

test.each([
  ['undecided', { granted: false, canAskAgain: true }, ['reason', 'question']],
  ['refused for good', { granted: false, canAskAgain: false }, ['question']],
  ['granted', { granted: true, canAskAgain: true }, []],
])('a permission that is %s', async (_, permission, expected) => {
  const seen: string[] = [];
  const stop = useAlertQueue.subscribe(([alert]) => {
    if (!alert) return;
    seen.push('reason');
    alert.answer(alert.buttons[0]);
  });
  await askWithReason('相机', '用于扫码。', {
    read: async () => permission,
    ask: async () => (seen.push('question'), permission),
  });
  stop();
  expect(seen).toEqual(expected);
});
