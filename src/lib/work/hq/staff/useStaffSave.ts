import { showAlert, type Question } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';

import { staffSaveMessage } from './texts';
import type { StaffSaveResult } from './types';

/** Saves a change of an account, and says whether it holds already or waits for the owner. */
export function useStaffSave(onDone: () => void) {
  const { busy, run } = useAction();

  const save = (request: () => Promise<StaffSaveResult>, confirm?: Question) =>
    void run({
      confirm,
      request,
      onMade(result) {
        const { title, message } = staffSaveMessage(result);
        void showAlert(title, message);
      },
      onDone,
      onError: '提交失败',
    });

  return { saving: busy, save };
}
