import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { Button, ChipRow, spacing } from '@/components/ui';
import type { BookingKind } from '@/lib/booking/myBookingEntries';

const LINKS: { kind: BookingKind; title: string; href: string }[] = [
  { kind: 'play', title: '全部球局（含历史）', href: '/usergroup?mine=1' },
  { kind: 'tournament', title: '我报名的赛事', href: '/tournament/my' },
  { kind: 'tournament', title: '我组织的赛事', href: '/tournament/organize' },
  { kind: 'tournament', title: '常用报名人', href: '/tournament/entrants' },
];

/** The ways from a kind of booking to that kind's own screens. */
export function KindLinks({ kind }: { kind: BookingKind }) {
  const links = LINKS.filter((link) => link.kind === kind);
  if (links.length === 0) return null;
  return (
    <ChipRow inset={spacing.lg} style={styles.row}>
      {links.map(({ title, href }) => (
        <Button key={href} title={title} variant="soft" size="sm" onPress={() => router.push(href)} />
      ))}
    </ChipRow>
  );
}

const styles = StyleSheet.create({
  row: { paddingTop: spacing.md },
});
