import { Pressable, StyleSheet, Text } from 'react-native';

import { Button, Card, spacing, textStyles } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';

interface InviteCardProps {
  time: string;
  name: string;
  vacancy: number | null;
  coachName?: string;
  onOpen?: () => void;
  onForward: () => void;
}

/** A lesson of today that still has places. */
export function InviteCard({ time, name, vacancy, coachName, onOpen, onForward }: InviteCardProps) {
  return (
    <Card padded style={styles.card}>
      <Pressable role={onOpen && 'button'} disabled={!onOpen} onPress={onOpen} style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.label}>{`${time} · ${name}`}</Text>
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {joined([`剩余 ${formatNumber(vacancy)} 个学位`, coachName])}
        </Text>
      </Pressable>
      <Button title="转发邀约" icon="share-social-outline" variant="outline" size="sm" onPress={onForward} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
});
