import { createBrowserHistoryAdapter as create } from 'expo-router/build/global-state/browserHistoryAdapter';

import { isIdleStep } from '@/lib/device/backKey.web';

type Adapter = ReturnType<typeof create>;

/** A step that the browser never takes holds up the address bar no longer than this. */
const LOST_STEP_MS = 5000;

function takeSteps(delta: number): Promise<void> {
  return new Promise((resolve) => {
    addEventListener('popstate', () => resolve(), { once: true });
    setTimeout(resolve, LOST_STEP_MS);
    history.go(delta);
  });
}

/**
 * Stands in for the router's own (see metro.config.js), which waits a tenth of a second for the browser to step back.
 * On a busy phone that takes longer: a screen opened meanwhile was then closed again by the late step.
 */
export function createBrowserHistoryAdapter(): Adapter {
  const adapter = create();
  let queue = Promise.resolve();
  let stepping = false;

  return {
    apply(command) {
      queue = queue.then(async () => {
        if (command.op !== 'go') return adapter.apply(command);
        stepping = true;
        await takeSteps(command.delta);
        stepping = false;
      });
    },
    listen: (listener) =>
      adapter.listen((change) => {
        if (!isIdleStep() && !stepping) listener(change);
      }),
  };
}
