// Some orders may be paid only once the customer has signed. The backend's refusal then names the contracts.
import { record, records, text } from '@/lib/read/fields';

export interface PaymentContract {
  id: number;
  title?: string;
  /** "/esign/sign/" and a token. */
  signPath: string;
  publicToken?: string;
  /** The customer has to sign inside the app, with their own account. */
  requiresLogin: boolean;
}

export interface ContractShare {
  title: string;
  description: string;
  url: string;
}

/** Empty for any other failure. */
export function paymentContracts(failure: unknown): PaymentContract[] {
  const { reason, contracts } = record(record(failure).details);
  if (reason !== 'ESIGN_REQUIRED') return [];
  return records(contracts).flatMap(({ id, title, signPath, publicToken, requiresLogin }) =>
    Number.isSafeInteger(id) && typeof signPath === 'string' && typeof requiresLogin === 'boolean'
      ? [{ id: Number(id), title: text(title), signPath, publicToken: text(publicToken), requiresLogin }]
      : [],
  );
}

/** Null unless it leads to the signing page on `base`, and nowhere else. */
export function contractSignUrl(
  { publicToken = '', signPath }: PaymentContract,
  base: string,
): string | null {
  const path = /^[\w-]+$/.test(publicToken) ? `/esign/sign/${publicToken}` : signPath;
  const origin = /^https?:\/\/[^/?#]+/i.exec(base)?.[0];
  return origin && /^\/esign\/sign\/[\w-]+$/.test(path) ? origin + path : null;
}

export const contractTitle = ({ title }: PaymentContract) => title?.trim() || '电子合同';

export const contractShareContent = (contract: PaymentContract, url: string): ContractShare => ({
  title: `请签署：${contractTitle(contract)}`,
  description: contract.requiresLogin
    ? '打开链接后，用本人账号登录 Ralvo App 完成签署'
    : '点开链接阅读并签署合同',
  url,
});

export const contractSystemShare = ({ title, description, url }: ContractShare, platform: string) =>
  platform === 'ios'
    ? { message: `${title}\n${description}`, url }
    : { title, message: `${title}\n${description}\n${url}` };
