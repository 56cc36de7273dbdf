import { colors } from '@/lib/theme/tokens';

/** The seven colours of the workbench's statuses. Each status table chooses a role for each of its codes. */
export const STATUS_TINT = {
  pending: colors.amber,
  active: colors.primary,
  ready: colors.violet,
  done: colors.teal,
  canceled: colors.inkTertiary,
  failed: colors.accent,
  neutral: colors.inkTertiary,
} as const;

export type TintRole = keyof typeof STATUS_TINT;

export interface StatusPill {
  text: string;
  tint: string;
}

/** The workflow screens show their statuses as badges in one of these tones. */
export type HrTone = 'neutral' | 'blue' | 'green' | 'orange' | 'red';
