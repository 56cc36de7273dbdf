import { oneTapModule } from '@/lib/device/oneTap';
import { API_BASE } from '@/lib/http/apiBase';
import { colors } from '@/lib/theme/tokens';

import { getOneTapKey } from './api';

export type OneTapResult =
  | { kind: 'token'; token: string }
  | { kind: 'cancel' }
  | { kind: 'switch' }
  | { kind: 'failed'; message: string };

const CODE = { success: '600000', ready: '600024', cancel: '700000', switch: '700001' };

const FAILURE_TEXTS: Record<string, string> = {
  600007: '没有检测到 SIM 卡，请用验证码登录',
  600008: '请打开手机的移动数据后再试，或用验证码登录',
  600015: '运营商响应超时，请稍后再试或用验证码登录',
};

export const oneTapInstalled = oneTapModule !== null;

export const oneTapFailureText = (code = '') => FAILURE_TEXTS[code] ?? '一键登录暂不可用，请用验证码登录';

async function check(): Promise<boolean> {
  if (!oneTapModule) return false;
  const key = await getOneTapKey();
  if (!key) return false;
  const { code } = await oneTapModule.init(key);
  if (code !== CODE.success && code !== CODE.ready) return false;
  await oneTapModule.prefetch(5000).catch(() => {});
  return true;
}

/** Whether one-tap login can be offered now. A check that fails or takes too long is a no. */
export function prepareOneTap(timeoutMs = 6000): Promise<boolean> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(false), timeoutMs);
    void check()
      .then(resolve, () => resolve(false))
      .finally(() => clearTimeout(timer));
  });
}

export async function startOneTap(): Promise<OneTapResult> {
  const answer = await oneTapModule
    ?.login({
      title: '',
      slogan: '运动，让生活更精彩',
      termsUrl: `${API_BASE}/v1/platform/legal/terms`,
      privacyUrl: `${API_BASE}/v1/platform/legal/privacy`,
      primaryColor: colors.primary,
      privacyChecked: false,
      timeoutMs: 8000,
    })
    .catch(() => null);
  if (answer?.code === CODE.success && answer.token) return { kind: 'token', token: answer.token };
  if (answer?.code === CODE.cancel) return { kind: 'cancel' };
  if (answer?.code === CODE.switch) return { kind: 'switch' };
  return { kind: 'failed', message: oneTapFailureText(answer?.code) };
}

export function closeOneTap(): void {
  const close = async () => oneTapModule?.close();
  close().catch(() => {});
}
