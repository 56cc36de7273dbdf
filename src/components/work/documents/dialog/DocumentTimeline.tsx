/*
 * Renders the document's history as a list of entries with time, actor, text, note and files. The
 * entries arrive ready-made from the timeline helper, and the heading counts those same entries,
 * so the number agrees with what the list is given.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { blockStyles } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { financeShortTime } from '@/lib/work/documents/texts';
import { financeTimeline } from '@/lib/work/documents/timeline';

import { documentStyles } from '../documentStyles';
import { FileChips } from './FileChips';
import type { SectionProps } from './section';

/**
 * Only returns and rejections get a colour of their own; any other action falls back to the
 * ordinary border colour where an entry is drawn.
 */
const RULE_COLORS: Record<string, string> = { return: colors.amber, reject: colors.accent };

export function DocumentTimeline({ document, opener }: SectionProps) {
  // Files here already carry their reference, so unlike in the remarks none is built from an
  // index.
  const entries = financeTimeline(document);
  return (
    <EventHistory
      title={`时间线（${formatNumber(entries.length)}）`}
      events={entries}
      line={({ at, actor, action, text, note, files }) => (
        <View style={[styles.entry, { borderLeftColor: RULE_COLORS[action] ?? colors.border }]}>
          <Text style={blockStyles.body}>
            <Text style={blockStyles.muted}>{`${financeShortTime(at)}  `}</Text>
            <Text style={documentStyles.name}>{actor}</Text>
            {`  ${text}`}
          </Text>
          {!!note && <Text style={blockStyles.muted}>{note}</Text>}
          <FileChips files={files} refOf={({ ref }) => ref} {...opener} />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  entry: { gap: spacing.xs, paddingLeft: 10, borderLeftWidth: 2 },
});
