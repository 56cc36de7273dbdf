import type { PaymentContract } from '@/lib/work/checkout/contracts';
import type { EsignContract } from '@/lib/work/esign/types';

const PENDING = 1;

/** Null once the customer has nothing left to sign: a contract stays pending until it is sealed too. */
export function contractToSign(contract: EsignContract): PaymentContract | null {
  const { id, title, status, customerSignedAt, publicToken, requiresLogin } = contract;
  if (status !== PENDING || customerSignedAt) return null;
  return { id, title, requiresLogin, signPath: publicToken && `/esign/sign/${publicToken}` };
}
