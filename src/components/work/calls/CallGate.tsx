/*
 * Puts its children behind RightGate, whose allowed test asks hasCallRight about one call right;
 * title and children pass through unchanged.
 */
import type { ReactNode } from 'react';

import { RightGate } from '@/components/work/core/RightGate';
import { hasCallRight, type CallRight } from '@/lib/work/calls/rights';

interface CallGateProps {
  title: string;
  right: CallRight;
  children: ReactNode;
}

export const CallGate = ({ right, ...gate }: CallGateProps) => (
  <RightGate {...gate} allowed={(access) => hasCallRight(access, right)} />
);
