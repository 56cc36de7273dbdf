import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Sheet } from '@/components/ui';
import { HrEmpty, HrFeedback, HrMonth, hrStyles, LinkChip } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { currentMonth } from '@/lib/work/core/workflow';
import { hrApi } from '@/lib/work/hr/hrApi';
import { hasMovement, quantitiesLine, recipientsLine } from '@/lib/work/hr/supplies/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { sheetStyles } from '../sheetStyles';

/** A new `version` reloads the report. */
export function HrItemMonthly({ version }: { version: number }) {
  const [open, setOpen] = useState(false);
  const [month, setMonth] = useState(currentMonth);
  const report = useWorkQuery(hrApi.itemMonthly, [month], {
    reloadKey: version,
    enabled: open,
    cached: true,
  });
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
            <View key={total.category} style={hrStyles.inset}>
              <Text style={hrStyles.title}>{`${total.label}（${total.items} 种）`}</Text>
              <Text style={hrStyles.muted}>{quantitiesLine(total)}</Text>
            </View>
          ))}
          {rows?.map((row) => (
            <View key={row.itemId} style={hrStyles.divider}>
              <View style={hrStyles.row}>
                <Text numberOfLines={2} style={[hrStyles.title, sheetStyles.fill]}>
                  {joined([row.name, row.specification])}
                </Text>
                <Text style={[hrStyles.muted, styles.place]}>
                  {`${row.stadiumName} · 现存 ${row.stock} ${row.unit}`}
                </Text>
              </View>
              <Text style={hrStyles.body}>{quantitiesLine(row)}</Text>
              {row.recipients.length > 0 && (
                <Text selectable style={hrStyles.muted}>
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

const styles = StyleSheet.create({
  place: { maxWidth: '45%', textAlign: 'right' },
});
