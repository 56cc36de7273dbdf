/*
 * Lets the monthly target of one advisor be typed and saved, and shows the progress once a target
 * is set. The field shows the local entry if there is one, and otherwise the text of the row. A
 * save turns that text into cents, sends it, reloads the rows and only then drops the entry, after
 * which the field follows the row again.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  BareInput,
  Card,
  colors,
  font,
  IconButton,
  radius,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { yuanToCents } from '@/lib/format/money';
import { useAction } from '@/lib/load/useAction';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { symbolFirst } from '@/lib/work/kit/money';
import { targetText } from '@/lib/work/targets/rules';
import type { SalesTargetRow } from '@/lib/work/targets/types';

import { Bar, progressTint } from './Bar';

interface SalesTargetCardProps {
  row: SalesTargetRow;
  stadiumId: number;
  month: string;
  timeProgress: number;
  /**
   * Its promise should settle once the new row is in place. The entry is dropped right after it,
   * and the field would otherwise fall back to the old target.
   */
  reload: () => Promise<void>;
}

/** It holds its own entry and its own save, so it needs a key of its store, month and advisor. */
export function SalesTargetCard({ row, stadiumId, month, timeProgress, reload }: SalesTargetCardProps) {
  const { advisorId, targetAmount, actualAmount, rate } = row;
  // The id stands in for an empty name, so the labels for screen readers still tell the cards
  // apart.
  const name = row.name || `销售 #${advisorId}`;
  // Null means untouched, while '' is a field that has been emptied. `??` keeps the two apart, so
  // clearing the field does not bring the saved text back.
  const [entry, setEntry] = useState<string | null>(null);
  const saving = useAction();
  const typed = entry ?? targetText(row);
  // Compares no amounts: typing the saved figure again still enables the button. Without a target
  // it is enabled from the start.
  const isSaved = targetAmount !== null && entry === null;

  function save() {
    // Reads `typed` and not `entry`, so the text shown is what gets saved, touched or not.
    // "1250.5" goes out as 125050, and `Infinity` sets no upper limit.
    const cents = yuanToCents(typed, { max: Infinity });
    // The test is for null and not for a falsy value, so a target of 0 can be saved.
    if (cents === null) return showAlert('请输入金额', '非负数，最多两位小数');
    void saving.run({
      request: () => workbenchApi.saveSalesTarget({ stadiumId, advisorId, month, targetAmount: cents }),
      onMade: () => void showAlert('已保存', `${row.name || '该销售'} ${month} 目标 ${symbolFirst(cents)}`),
      async onDone() {
        await reload();
        // `entry` is the text from when the save was pressed, and the field stays open meanwhile.
        // If "5000" is being saved and "6000" is typed, the two differ and "6000" is kept.
        setEntry((latest) => (latest === entry ? null : latest));
      },
      onError: '保存失败',
    });
  }

  return (
    <Card padded role="group" aria-label={name} style={styles.card}>
      <View style={styles.line}>
        <View style={styles.who}>
          <Text numberOfLines={1} style={textStyles.subtitle}>
            {name}
          </Text>
          <Text style={[textStyles.captionMuted, targetAmount === null && styles.missing]}>
            {targetAmount === null ? '待填写' : `已填 ${symbolFirst(targetAmount)}`}
          </Text>
        </View>
        <View style={styles.box}>
          <Text style={textStyles.bodyFaint}>¥</Text>
          <BareInput
            aria-label={`${name}的目标金额`}
            placeholder="目标金额"
            keyboardType="decimal-pad"
            value={typed}
            onChangeText={setEntry}
            style={styles.input}
          />
        </View>
        <IconButton
          icon={saving.busy ? 'hourglass-outline' : 'checkmark'}
          label={`保存${name}的目标`}
          color={colors.white}
          disabled={saving.busy || isSaved}
          onPress={save}
          style={[styles.save, isSaved && styles.saved]}
        />
      </View>
      {targetAmount !== null && (
        <>
          <Bar rate={rate} time={timeProgress} />
          <Text style={textStyles.captionMuted}>
            {`已完成 ${symbolFirst(actualAmount)}  `}
            <Text style={[styles.rate, { color: progressTint(rate, timeProgress) }]}>
              {rate === null ? '—' : `${rate}%`}
            </Text>
          </Text>
        </>
      )}
    </Card>
  );
}

/**
 * The box has a fixed width, so the amounts line up from card to card, and a long name is cut
 * short instead.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  who: { flex: 1, gap: 2 },
  missing: { color: colors.amber },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    width: 132,
    height: 40,
    paddingHorizontal: 10,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  input: { flex: 1, alignSelf: 'stretch', minWidth: 0, fontSize: font.size.base },
  save: { borderRadius: radius.pill, backgroundColor: colors.primary },
  saved: { backgroundColor: colors.surfaceAlt },
  rate: { fontWeight: font.weight.bold },
});
