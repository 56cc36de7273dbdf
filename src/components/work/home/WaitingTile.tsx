import { router, type Href } from 'expo-router';

import { colors } from '@/components/ui';
import { StatTile } from '@/components/work/kit';

interface WaitingTileProps {
  label: string;
  count: number | undefined;
  /** Why it could not be counted. It hides an earlier count. */
  error: string;
  /** The list that it counts. */
  href: Href;
  hint?: string;
  /** Without it, amber while anything waits. */
  tint?: string;
}

export function WaitingTile({ label, count, error, href, hint, tint }: WaitingTileProps) {
  const value = error ? null : count;
  return (
    <StatTile
      label={label}
      value={value}
      hint={hint ?? (error && '无权限')}
      tint={tint ?? (value ? colors.amber : colors.inkSecondary)}
      onPress={() => router.push(href)}
    />
  );
}
