/*
 * Lists the log of a play in a titled card, one entry per line pair: what happened with its note,
 * then who did it and when. Entries keep the order in which they are passed.
 */
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { humanDateTime, SectionCard } from '@/components/work/kit';
import { playLogText } from '@/lib/work/plays/logs';
import type { PlayLogEntry } from '@/lib/work/plays/types';

export function PlayLog({ title, entries }: { title: string; entries: readonly PlayLogEntry[] }) {
  // With no entries the title is left out too.
  if (entries.length === 0) return null;
  return (
    <SectionCard title={title} style={styles.card}>
      {entries.map((entry) => (
        <LogLine key={entry.id} entry={entry} />
      ))}
    </SectionCard>
  );
}

function LogLine({ entry }: { entry: PlayLogEntry }) {
  const { title, note } = playLogText(entry);
  // An entry without a staff name is credited to the system, and a time that formats to nothing
  // shows as a dash.
  return (
    <View style={styles.line}>
      <Text style={textStyles.detail}>
        <Text style={textStyles.labelBold}>{title}</Text>
        {!!note && `\u3000${note}`}
      </Text>
      <Text style={textStyles.captionFaint}>
        {`${entry.staffName || '系统'} · ${humanDateTime(entry.createdAt, true) || '—'}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  line: { gap: 2 },
});
