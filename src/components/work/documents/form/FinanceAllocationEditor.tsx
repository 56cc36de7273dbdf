/*
 * Edits the allocation rows of the draft. The list follows the number of rows and draws a card for
 * each index; a card reads its own row from the store and writes its fields back by index, while
 * adding and deleting replace the whole array. The total is worked out from the amounts in the
 * draft and shown beside the reminder that it must equal the requested amount.
 */
import { Text, View } from 'react-native';

import { Button, TextField, textStyles } from '@/components/ui';
import { blockStyles, HrMonth, hrOptions, OptionPickRow, type NamedOption } from '@/components/work/kit';
import { allocationTotal, newAllocationRow } from '@/lib/work/documents/draft';
import { FINANCE_COST_KINDS } from '@/lib/work/documents/labels';
import { formatYuan } from '@/lib/work/kit/money';
import { labeled } from '@/lib/work/kit/options';

import { useDraft, useDraftStore } from './useDraft';

/**
 * The add button is disabled from this count on: with 119 rows one more can be added, with 120
 * none.
 */
const MOST_ROWS = 120;
const COST_KINDS = hrOptions(FINANCE_COST_KINDS);

interface FinanceAllocationEditorProps {
  stores: readonly NamedOption[];
  defaultPeriod: string;
}

/** Spreads the amount over months, stores and kinds of cost. */
export function FinanceAllocationEditor({ stores, defaultPeriod }: FinanceAllocationEditorProps) {
  const { draft, edit } = useDraftStore();
  // Selects the length alone, because the list needs nothing else from the rows: typing an amount
  // leaves this value as it was.
  const count = useDraft(({ allocations }) => allocations.length);
  return (
    <>
      {Array.from({ length: count }, (_, index) => (
        <AllocationCard key={index} index={index} stores={stores} />
      ))}
      {count > 0 && <Total />}
      <Button
        fullWidth
        variant="outline"
        icon="add"
        title="添加费用月份"
        disabled={count >= MOST_ROWS}
        onPress={() =>
          edit({ allocations: [...draft().allocations, newAllocationRow(defaultPeriod, stores)] })
        }
      />
    </>
  );
}

/**
 * Identified by position alone. The card keeps no state of its own, so when a deletion moves later
 * rows down, each card simply reads the row now at its index.
 */
function AllocationCard({ index, stores }: { index: number; stores: readonly NamedOption[] }) {
  const { draft, edit, editAllocation } = useDraftStore();
  const row = useDraft(({ allocations }) => allocations[index]);
  // After deleting one of three rows, index 2 has no row any more. A card that redraws before the
  // list has dropped it must cope with that.
  if (!row) return null;
  const title = `第 ${index + 1} 项`;
  return (
    <View role="group" aria-label={title} style={blockStyles.card}>
      <View style={blockStyles.row}>
        <Text style={textStyles.labelBold}>{title}</Text>
        <Button
          size="sm"
          variant="danger"
          title="删除此月"
          accessibilityLabel={`删除${title}`}
          onPress={() => edit({ allocations: draft().allocations.filter((_, place) => place !== index) })}
        />
      </View>
      <View>
        <HrMonth value={row.period} onChange={(period) => editAllocation(index, { period })} />
        <OptionPickRow
          label="成本归属门店"
          required
          kind="stadium"
          options={labeled(stores)}
          value={row.stadiumId}
          onChange={(stadiumId) => editAllocation(index, { stadiumId })}
        />
        <OptionPickRow
          label="费用类别"
          required
          options={COST_KINDS}
          value={row.kind}
          onChange={(kind) => editAllocation(index, { kind })}
        />
      </View>
      <TextField
        label="金额（元）*"
        inputMode="decimal"
        value={row.amount}
        onChangeText={(amount) => editAllocation(index, { amount })}
      />
    </View>
  );
}

/**
 * Has its own subscription to the sum, so the list above does not have to follow the amounts.
 */
function Total() {
  const total = useDraft(({ allocations }) => allocationTotal(allocations));
  return <Text style={blockStyles.muted}>{`合计 ${formatYuan(total)}，须等于申请金额`}</Text>;
}
