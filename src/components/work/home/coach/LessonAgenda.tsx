/*
 * Draws a titled card of lessons under day headings, for both the invitation preview and the roll
 * call sheet. Callers map their own lessons to `LessonAgendaRow`, and the optional fields decide
 * what each row offers. The order of the rows is taken as it comes, so sorting is up to the
 * caller.
 */
import { Fragment } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, Icon, IconButton, radius, spacing, textStyles } from '@/components/ui';
import { useToday } from '@/components/work/kit';
import { minToHHMM } from '@/lib/format/time';
import { agendaDayText, startText } from '@/lib/work/home/coach/rules';

/**
 * The common shape for a row; a caller leaves out whatever does not apply.
 */
export interface LessonAgendaRow {
  /**
   * Serves as the React key, so it must be unique within one agenda.
   */
  key: string;
  /**
   * Compared with the row before as plain text, so lessons of one day must be written alike and
   * stand together.
   */
  date: string;
  startMin: number | null;
  /**
   * Shown whenever it is neither null nor undefined, so an end at minute 0 still counts as an end.
   */
  endMin?: number | null;
  title: string;
  sub?: string;
  right?: string;
  /**
   * Doubles as the name of a style below; a new tone needs an entry of the same name there.
   */
  rightTone?: 'warn' | 'ok';
  /**
   * Without it the row is disabled and has no chevron.
   */
  onPress?: () => void;
  /**
   * Adds a share button, which takes the place of the chevron.
   */
  onShare?: () => void;
}

/** Lessons in the order given, with a day line wherever the date changes. */
export function LessonAgenda({ title, rows }: { title: string; rows: readonly LessonAgendaRow[] }) {
  const today = useToday();
  // The first row is compared with undefined and so gets a day line. Dates A, A, B give lines
  // above the first and third rows; A, B, A would give three, with A repeated.
  return (
    <Card padded role="group" aria-label={title}>
      <Text style={textStyles.label}>{title}</Text>
      {rows.map((row, index) => (
        <Fragment key={row.key}>
          {row.date !== rows[index - 1]?.date && (
            <Text style={styles.day}>{agendaDayText(row.date, today)}</Text>
          )}
          <Row row={row} />
        </Fragment>
      ))}
    </Card>
  );
}

function Row({ row }: { row: LessonAgendaRow }) {
  const { startMin, endMin, title, sub, right, rightTone, onPress, onShare } = row;
  // The share button is a sibling of the pressable and not inside it, so sharing does not open the
  // lesson too.
  return (
    <View style={styles.line}>
      <Pressable
        role="button"
        disabled={!onPress}
        onPress={onPress}
        style={({ pressed }) => [styles.line, styles.body, pressed && styles.pressed]}
      >
        <View style={styles.time}>
          <Text style={textStyles.label}>{startText(startMin)}</Text>
          {endMin != null && <Text style={textStyles.microFaint}>{`-${minToHHMM(endMin)}`}</Text>}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={textStyles.detail}>
            {title}
          </Text>
          {!!sub && (
            <Text numberOfLines={1} style={textStyles.captionFaint}>
              {sub}
            </Text>
          )}
        </View>
        {!!right && <Text style={[textStyles.captionMuted, rightTone && styles[rightTone]]}>{right}</Text>}
        {onPress && !onShare && <Icon name="chevron-forward" size={14} color={colors.inkTertiary} />}
      </Pressable>
      {onShare && (
        <IconButton
          icon="share-social-outline"
          label={`转发${title}`}
          size={16}
          color={colors.primary}
          onPress={onShare}
          style={styles.share}
        />
      )}
    </View>
  );
}

/**
 * The fixed time width keeps the titles of all rows starting at the same place.
 */
const styles = StyleSheet.create({
  day: {
    ...textStyles.captionMuted,
    marginTop: 10,
    paddingBottom: spacing.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  body: { flex: 1, paddingVertical: 7 },
  pressed: { opacity: 0.7 },
  time: { width: 44 },
  texts: { flex: 1, gap: 2 },
  warn: { fontWeight: font.weight.semibold, color: colors.accent },
  ok: { fontWeight: font.weight.semibold, color: colors.teal },
  share: { width: 32, height: 32, borderRadius: radius.pill, backgroundColor: colors.primarySoft },
});
