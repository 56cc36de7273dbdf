import { useRef } from 'react';

import { showAlert } from '@/components/ui';
import { storage } from '@/lib/device/storage';
import { useLoad } from '@/lib/load/useLoad';

const UNLOCKED_KEY = 'dev_options_unlocked';
const TAPS_TO_UNLOCK = 5;

/** Five taps in one visit unlock the developer options on this device for good. */
export function useDevOptions(): { unlocked: boolean; countTap: () => void } {
  const { data: unlocked, setData } = useLoad(async () => (await storage.getText(UNLOCKED_KEY)) === '1', []);
  const taps = useRef(0);

  function countTap() {
    taps.current += 1;
    if (unlocked || taps.current !== TAPS_TO_UNLOCK) return;
    setData(true);
    void storage.setText(UNLOCKED_KEY, '1');
    void showAlert('开发者选项已开启', '已在下方添加「开发者选项」入口，长期保留。');
  }

  return { unlocked: unlocked ?? false, countTap };
}
