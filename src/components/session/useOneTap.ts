import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { showAlert } from '@/components/ui';
import { sleep } from '@/lib/load/sleep';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { goBack } from '@/lib/navigation/goBack';
import { useAuthStore, type LoginResult } from '@/lib/session/authStore';
import { closeOneTap, oneTapInstalled, prepareOneTap, startOneTap } from '@/lib/session/oneTap';
import { runOneTap } from '@/lib/session/runOneTap';

/** Any shorter, and the box that mentions the check would only flash. */
const SHORTEST_CHECK_MS = 400;

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));

async function afterPaint() {
  await nextFrame();
  await nextFrame();
}

/** Tries the carrier's one-tap login as the screen opens, and says what the screen shows meanwhile. */
export function useOneTap(onSwitchToSms: () => void, onLoggedIn: (result: LoginResult) => void) {
  const login = useAuthStore((state) => state.loginOneTap);
  const [stage, setStage] = useState<'checking' | 'carrier' | 'form'>(oneTapInstalled ? 'checking' : 'form');
  const [fade, setFade] = useState(true);
  const [available, setAvailable] = useState(false);
  const attempt = useAction();

  const openOneTap = useLatest((auto: boolean) => {
    Keyboard.dismiss();
    void attempt.run({
      request: () =>
        runOneTap(auto, {
          start: startOneTap,
          login,
          close: closeOneTap,
          showForm(how) {
            if (how.sms) onSwitchToSms();
            setFade(how.fade);
            setStage('form');
          },
          afterPaint,
          leave: goBack,
          done: (isNewUser) => onLoggedIn({ isNewUser }),
          alert: showAlert,
        }),
      onError: '登录失败',
    });
  });

  useEffect(() => {
    if (!oneTapInstalled) return;
    let mounted = true;
    void Promise.all([prepareOneTap(), sleep(SHORTEST_CHECK_MS)]).then(([ready]) => {
      if (!mounted) return;
      setAvailable(ready);
      setStage(ready ? 'carrier' : 'form');
      if (ready) openOneTap(true);
    });
    return () => {
      mounted = false;
    };
  }, [openOneTap]);

  return { stage, fade, available, busy: attempt.busy, open: () => openOneTap(false) };
}
