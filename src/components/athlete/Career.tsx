/*
 * Shows an athlete's career in two cards: the best results with the full record on demand, and the
 * progress of their entries. It keeps no state, so the owner decides whether the record is open
 * and supplies all data. Both lists of results are drawn by Results, which also covers an empty
 * list.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, Icon, spacing, textStyles, type IconName } from '@/components/ui';
import type { AthleteCard, AthleteEntry } from '@/lib/athlete/types';

import { Results } from './Results';

interface CareerProps {
  card: AthleteCard;
  entries: readonly AthleteEntry[];
  /**
   * Opening the record adds it below the best results and leaves those in place, so a result can
   * appear twice.
   */
  historyOpen: boolean;
  busy: boolean;
  onToggleHistory: () => void;
}

/**
 * An entry whose progressLabel is empty or missing is shown as awaiting its result. With no
 * entries at all, an invitation to a first match takes the place of the list.
 */
export function Career({ card, entries, historyOpen, busy, onToggleHistory }: CareerProps) {
  return (
    <>
      <Card padded style={styles.card}>
        <Heading icon="trophy" tint={colors.amber} title="最佳成绩" />
        <Results results={card.best} />
        <Button
          title={historyOpen ? '收起完整履历' : '查看完整履历'}
          icon="list"
          variant="soft"
          size="sm"
          disabled={busy}
          onPress={onToggleHistory}
        />
        {historyOpen && <Results results={card.records} />}
      </Card>
      <Card padded style={styles.card}>
        <Heading icon="time-outline" tint={colors.primary} title="报名与成绩进度" />
        {entries.map(({ entryId, title, group, progressLabel }) => (
          <Text key={entryId} style={styles.entry}>
            {title} · {group} · <Text style={textStyles.link}>{progressLabel || '成绩待确认'}</Text>
          </Text>
        ))}
        {entries.length === 0 && <Text style={textStyles.detailFaint}>还没有报名，去参加第一场比赛吧。</Text>}
      </Card>
    </>
  );
}

function Heading({ icon, tint, title }: { icon: IconName; tint: string; title: string }) {
  return (
    <View style={styles.heading}>
      <Icon name={icon} size={18} color={tint} />
      <Text role="heading" style={textStyles.title}>
        {title}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  entry: { ...textStyles.detailMuted, lineHeight: 20 },
});
