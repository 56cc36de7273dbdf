/*
 * Shows the time left to pay as a label and value, worked out again as the clock ticks, and
 * nothing once no text is left.
 */
import { KV, useNow } from '@/components/work/kit';
import { orderCountdownText } from '@/lib/work/checkout/rules';

interface PayCountdownProps {
  /** A time as text, or in milliseconds. */
  expiresAt?: string | number | null;
  label?: string;
}

export function PayCountdown({ expiresAt, label = '剩余支付时间' }: PayCountdownProps) {
  return expiresAt ? <Ticking expiresAt={expiresAt} label={label} /> : null;
}

function Ticking({ expiresAt, label }: Required<PayCountdownProps>) {
  // The hook lives in this inner component, so no clock runs without an expiry.
  const left = orderCountdownText(expiresAt, useNow(1000));
  return left ? <KV k={label} v={left} /> : null;
}
