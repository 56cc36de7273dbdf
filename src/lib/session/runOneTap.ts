import { errorText } from '@/lib/load/errorText';

import type { OneTapResult } from './oneTap';

interface OneTapSteps {
  start(): Promise<OneTapResult>;
  login(token: string): Promise<{ isNewUser: boolean }>;
  close(): void;
  showForm(how: { sms: boolean; fade: boolean }): void;
  /** Settles once the form is on screen. */
  afterPaint(): Promise<void>;
  leave(): void;
  done(isNewUser: boolean): void;
  alert(title: string, message: string): void;
}

/** One attempt at one-tap login: `auto` when the screen began it by itself, and shows no form yet. */
export async function runOneTap(auto: boolean, steps: OneTapSteps): Promise<void> {
  // Waits until the form is painted, or the screen beneath would show for a moment.
  async function returnToForm(sms: boolean) {
    steps.showForm({ sms, fade: false });
    await steps.afterPaint();
    steps.close();
  }

  const result = await steps.start();
  switch (result.kind) {
    case 'token':
      return steps.login(result.token).then(
        ({ isNewUser }) => {
          steps.close();
          steps.done(isNewUser);
        },
        async (error: unknown) => {
          await returnToForm(false);
          steps.alert('登录失败', errorText(error, '一键登录失败，请用验证码登录'));
        },
      );
    case 'cancel':
      steps.close();
      if (auto) steps.leave();
      return;
    case 'switch':
      return returnToForm(true);
    case 'failed':
      if (auto) steps.showForm({ sms: false, fade: true });
      else steps.alert('一键登录不可用', result.message);
  }
}
