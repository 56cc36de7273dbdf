/*
 * Fetches the unconfirmed payments' count and sum for the current stadium and shows them on a chip
 * that opens a sheet. The sheet repeats the total and splits it by payment method, all from the
 * same answer, so opening it asks for nothing more.
 */
import { Fragment, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Sheet, spacing, textStyles } from '@/components/ui';
import { blockStyles, Divider, Hint, LinkChip } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import * as storeApi from '@/lib/work/facades/storeApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

/**
 * Shared by the total and the rows of the split, so both read alike.
 */
const sumText = (count: number, amount: number) => `${formatNumber(count)} 笔 · ${formatCents(amount)}`;

/** The money that finance has yet to confirm, of all dates: a link, and its split by method in a sheet. */
export function PendingPayments() {
  const stadiumId = useStadiumParam();
  // Asks by stadium alone. The filters of the surrounding list do not reach this query, which is
  // why its total can differ from the list's count.
  const { data, error } = useWorkQuery(storeApi.paymentsPendingCount, [{ stadiumId }], { cached: true });
  const [open, setOpen] = useState(false);
  // Dashes stand in until there is data, so an unknown total is not mistaken for zero.
  const summary = `待确认 ${data ? sumText(data.pending, data.amount) : '— 笔 · —'}`;

  // The `!!` matters: a bare 0 from an empty split would be rendered as text outside a Text, which
  // React Native rejects. Dividers go before each row but the first, so three methods get two.
  // Method names serve as keys and must be distinct. An error appears in the sheet only, below any
  // data still held.
  return (
    <>
      <LinkChip label={summary} onPress={() => setOpen(true)} />
      <Sheet visible={open} placement="center" title="待确认收款" onClose={() => setOpen(false)}>
        <View style={styles.body}>
          <Text selectable style={textStyles.title}>
            {summary}
          </Text>
          <Hint lines={0}>
            全部日期的合计，下面按收款方式分开。要逐笔处理，把上面的「审核状态」选成待审核。
          </Hint>
          {!!data?.channels.length && (
            <View style={blockStyles.inset}>
              {data.channels.map(({ name, count, amount }, index) => (
                <Fragment key={name}>
                  {index > 0 && <Divider />}
                  <View style={blockStyles.row}>
                    <Text numberOfLines={2} style={styles.name}>
                      {name}
                    </Text>
                    <Text selectable style={textStyles.detail}>
                      {sumText(count, amount)}
                    </Text>
                  </View>
                </Fragment>
              ))}
            </View>
          )}
          {!!error && <Hint tone="warn">{error}</Hint>}
        </View>
      </Sheet>
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.sm },
  name: { ...textStyles.detailMuted, flex: 1 },
});
