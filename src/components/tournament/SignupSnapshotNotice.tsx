/*
 * Draws a card about the tournament as it stood when the member entered, and a sheet with the
 * details recorded then. snapshotNotice decides whether there is anything to say and in what
 * words, and snapshotRows turns the snapshot into fields. The notice's kind sets the look of the
 * card and the opening sentence of the sheet, while each field carries its own flag for a change.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Icon, radius, Sheet, spacing, textStyles } from '@/components/ui';
import { snapshotNotice, snapshotRows } from '@/lib/tournament/entries';
import type { SnapshotField, TournamentEntry } from '@/lib/tournament/types';

import { Tag } from './StatusBadge';

/** Tells whether the tournament has changed since the member entered, and links to what it said then. */
export function SignupSnapshotNotice({ entry }: { entry: TournamentEntry }) {
  const [open, setOpen] = useState(false);
  const { snapshot } = entry;
  const notice = snapshotNotice(entry);
  // Nothing is drawn unless both exist. The second test also lets the code below read the snapshot
  // without checking it again.
  if (!notice || !snapshot) return null;

  // Any other kind gets the grey icon, no amber tint and a sentence in the sheet saying that
  // nothing has changed.
  const changed = notice.kind === 'changed';
  const close = () => setOpen(false);
  return (
    <>
      <Pressable
        role="button"
        aria-label={`${notice.title}，查看我报名时的版本`}
        onPress={() => setOpen(true)}
        style={[styles.card, changed && styles.changed]}
      >
        <Icon
          name={changed ? 'alert-circle-outline' : 'document-text-outline'}
          size={20}
          color={changed ? colors.amber : colors.inkTertiary}
        />
        <View style={styles.texts}>
          <Text style={textStyles.labelBold}>{notice.title}</Text>
          <Text style={styles.text}>{notice.text}</Text>
          {changed && <Text style={textStyles.link}>查看我报名时的版本</Text>}
        </View>
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </Pressable>
      <Sheet
        title="我报名时的版本"
        placement="center"
        visible={open}
        onClose={close}
        footer={<Button title="我知道了" onPress={close} />}
      >
        <View style={styles.fields}>
          <Text style={styles.text}>
            {snapshot.takenAt
              ? `以下是你 ${snapshot.takenAt} 报名时的赛事信息和规程。`
              : '以下是你报名时的赛事信息和规程。'}
            {changed ? '标出的几项后来被办赛方修改过，下面同时列出现在的内容。' : '报名之后没有变更。'}
          </Text>
          {snapshotRows(snapshot).map((field) => (
            <Field key={field.key} field={field} />
          ))}
        </View>
      </Sheet>
    </>
  );
}

/**
 * A changed field prints two values: 报名时 over the old one and 现在 over the current one. An
 * unchanged field prints its value alone, without a caption, and its current is ignored.
 */
function Field({ field: { label, value, current, changed } }: { field: SnapshotField }) {
  return (
    <View style={[styles.field, changed && styles.changed]}>
      <View style={styles.label}>
        <Text style={textStyles.captionFaint}>{label}</Text>
        {changed && <Tag text="已更新" tone={{ bg: colors.amber, fg: colors.white }} />}
      </View>
      <Value caption={changed ? '报名时' : ''} text={value} />
      {changed && <Value caption="现在" text={current} />}
    </View>
  );
}

/**
 * An empty text prints 未填写, so a field that was blank at entry and filled in later still shows
 * both states.
 */
function Value({ caption, text }: { caption: string; text: string }) {
  return (
    <>
      {!!caption && <Text style={textStyles.tag}>{caption}</Text>}
      <Text selectable style={styles.value}>
        {text || '未填写'}
      </Text>
    </>
  );
}

/**
 * The 1F added to the amber is a hex alpha: 31 of 255, about 12%. It works only while colors.amber
 * is a six-digit hex colour. changed must follow card or field in a style list, or their own
 * background would win.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  changed: { backgroundColor: `${colors.amber}1F` },
  texts: { flex: 1, gap: 3 },
  text: { ...textStyles.captionMuted, lineHeight: 18 },
  fields: { gap: spacing.sm },
  field: { gap: 6, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.surfaceAlt },
  label: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  value: { ...textStyles.detail, lineHeight: 20 },
});
