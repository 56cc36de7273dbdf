/*
 * Shows a month of stock movement in a sheet: totals by category, then the items that moved. The
 * month is the query's argument, so choosing another one asks for another report, and the query is
 * enabled only while the sheet is open.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Sheet } from '@/components/ui';
import { blockStyles, HrEmpty, HrFeedback, HrMonth, LinkChip, useMonth } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { hrApi } from '@/lib/work/hr/hrApi';
import { hasMovement, quantitiesLine, recipientsLine } from '@/lib/work/hr/supplies/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { sheetStyles } from '../sheetStyles';

/** A new `version` reloads the report. */
export function HrItemMonthly({ version }: { version: number }) {
  const [open, setOpen] = useState(false);
  // Kept beside `open` and not inside the sheet, so the chosen month survives closing and
  // reopening.
  const [month, setMonth] = useMonth();
  // Only the month is an argument of the request. `version` serves purely as a signal to load
  // again.
  const report = useWorkQuery(hrApi.itemMonthly, [month], {
    reloadKey: version,
    enabled: open,
    cached: true,
  });
  // Drops items without movement, while the totals stay as delivered, so a category can count more
  // kinds than are listed below it. It is undefined until the report arrives, which keeps the
  // empty notice from showing during loading.
  const rows = report.data?.rows.filter(hasMovement);

  return (
    <>
      <LinkChip icon="bar-chart-outline" label="月度统计" onPress={() => setOpen(true)} />
      <Sheet
        visible={open}
        placement="center"
        maxHeightRatio={0.92}
        title="物品月度统计"
        onClose={() => setOpen(false)}
      >
        <View style={sheetStyles.stack}>
          <HrMonth value={month} onChange={setMonth} />
          <HrFeedback loading={report.loading} error={report.error} />
          {report.data?.totals.map((total) => (
            <View key={total.category} style={blockStyles.inset}>
              <Text style={blockStyles.title}>{`${total.label}（${total.items} 种）`}</Text>
              <Text style={blockStyles.muted}>{quantitiesLine(total)}</Text>
            </View>
          ))}
          {rows?.map((row) => (
            <View key={row.itemId} style={blockStyles.divider}>
              <View style={blockStyles.row}>
                <Text numberOfLines={2} style={[blockStyles.title, sheetStyles.fill]}>
                  {joined([row.name, row.specification])}
                </Text>
                <Text style={[blockStyles.muted, styles.place]}>
                  {`${row.stadiumName} · 现存 ${row.stock} ${row.unit}`}
                </Text>
              </View>
              <Text style={blockStyles.body}>{quantitiesLine(row)}</Text>
              {row.recipients.length > 0 && (
                <Text selectable style={blockStyles.muted}>
                  {recipientsLine(row)}
                </Text>
              )}
            </View>
          ))}
          {rows?.length === 0 && (
            <HrEmpty title="这个月没有申请、到货或领用记录" detail="可以切换月份查看。" />
          )}
        </View>
      </Sheet>
    </>
  );
}

/**
 * The cap keeps a long store name from squeezing out the item's name, which fills the remaining
 * width.
 */
const styles = StyleSheet.create({
  place: { maxWidth: '45%', textAlign: 'right' },
});
