/*
 * Draws the search and filter controls above an invoice list. The filter itself belongs to the
 * caller: controls here read it and report just the fields they change, so the caller has to merge
 * each change into what it holds. Keyword, title suggestions and status chips are at hand
 * directly, while seller, campus and dates sit in a sheet. The only state kept here is whether
 * that sheet is open.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, Chip, ChipRow, colors, radius, Sheet, spacing, textStyles } from '@/components/ui';
import {
  blockStyles,
  CampusChips,
  DateQuick,
  FieldLabel,
  hrOptions,
  HrPick,
  SearchField,
  type LabeledOption,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import {
  activeFilterCount,
  invoiceQuery,
  NO_SHEET_FILTERS,
  type InvoiceFilter,
} from '@/lib/work/invoices/filters';
import { INVOICE_DATE_BASES, INVOICE_HANDLING_STATUS_TEXT } from '@/lib/work/invoices/labels';
import { mayBeReviewer } from '@/lib/work/invoices/rules';
import { useTitleSuggestions } from '@/lib/work/invoices/useTitleSuggestions';
import { filterCountText } from '@/lib/work/kit/options';
import { useWorkStore } from '@/lib/workSession/workStore';

import { invoiceStyles } from './invoiceStyles';
import { TitleSuggestions } from './TitleSuggestions';

interface InvoiceFiltersProps {
  filter: InvoiceFilter;
  sellers: LabeledOption[];
  /**
   * Takes a part of the filter. Fields left out must keep their value, since a change of keyword,
   * for example, names nothing else.
   */
  onChange: (changes: Partial<InvoiceFilter>) => void;
}

/**
 * The empty value stands for no limit on the status, and its chip is selected when filter.status
 * is empty.
 */
const STATUSES = [{ value: '', label: '全部状态' }, ...hrOptions(INVOICE_HANDLING_STATUS_TEXT)];

// prettier-ignore
const QUICK_RANGES = [
  'today', 'yesterday', 'thisWeek', 'lastWeek', 'month', 'lastMonth', 'thisQuarter', 'thisYear', 'lastYear',
] as const;

export function InvoiceFilters(props: InvoiceFiltersProps) {
  const { filter, onChange } = props;
  const offersMine = useWorkStore((s) => mayBeReviewer(s.access));
  // The suggestions are asked for with the whole query, not just the keyword, so the other filters
  // are passed along too.
  const suggestions = useTitleSuggestions(invoiceQuery(filter), true);
  const [open, setOpen] = useState(false);
  // Drives the button's text, its tint and the label read aloud. At 0 the label names no number.
  const count = activeFilterCount(filter);

  // The status chips and 待我办理 exclude each other on screen. Choosing a status turns mine off.
  // Choosing mine leaves the status in the filter, yet no status chip looks selected, because each
  // also tests that mine is off.
  return (
    <>
      <SearchField
        placeholder="对方公司（发票抬头）/ 税号 / 会员手机号"
        value={filter.keyword}
        onChangeText={(keyword) => onChange({ keyword })}
        right={
          <Pressable
            role="button"
            aria-label={count > 0 ? `筛选，已选 ${formatNumber(count)} 项` : '筛选'}
            onPress={() => setOpen(true)}
            style={[styles.button, count > 0 && styles.active]}
          >
            <Text style={count > 0 ? textStyles.link : textStyles.label}>{filterCountText(count)}</Text>
          </Pressable>
        }
      />
      <TitleSuggestions
        withCounts
        hint="点选对方公司，只看这家的发票"
        suggestions={suggestions}
        onPick={({ title }) => onChange({ keyword: title })}
      />
      <ChipRow>
        {STATUSES.map(({ value, label }) => (
          <Chip
            key={value}
            size="sm"
            label={label}
            selected={!filter.mine && value === filter.status}
            onPress={() => onChange({ status: value, mine: false })}
          />
        ))}
        {offersMine && (
          <Chip size="sm" label="待我办理" selected={filter.mine} onPress={() => onChange({ mine: true })} />
        )}
      </ChipRow>
      <FilterSheet {...props} visible={open} onClose={() => setOpen(false)} />
    </>
  );
}

/**
 * There is no separate draft: each choice goes to the caller at once, and 完成 does nothing but
 * close the sheet. Closing it another way therefore discards nothing. The reset sends a fixed set
 * of changes, and the sheet stays open to show the result.
 */
function FilterSheet(props: InvoiceFiltersProps & { visible: boolean; onClose: () => void }) {
  const { filter, sellers, visible, onChange, onClose } = props;
  // These two belong together. Turning on all dates keeps the range, but the quick choices then
  // get the key 'all', which is not among QUICK_RANGES, so none of those keys matches. Picking a
  // range sets it and turns allDates off in one change; without that second part the new range
  // would be held while the label still spoke of the full history.
  const { allDates, range } = filter;
  return (
    <Sheet
      visible={visible}
      title="筛选"
      maxHeightRatio={0.9}
      onClose={onClose}
      footer={
        <View style={invoiceStyles.buttons}>
          <Button
            variant="outline"
            title="重置"
            onPress={() => onChange(NO_SHEET_FILTERS)}
            style={invoiceStyles.fill}
          />
          <Button title="完成" onPress={onClose} style={invoiceStyles.wider} />
        </View>
      }
    >
      <View style={invoiceStyles.stack}>
        <HrPick
          label="开票主体"
          options={[{ value: '', label: '全部开票主体' }, ...sellers]}
          value={filter.sellerId}
          onChange={(sellerId) => onChange({ sellerId })}
        />
        <View style={styles.field}>
          <FieldLabel text="门店" />
          <CampusChips allowAll value={filter.stadiumId} onChange={(stadiumId) => onChange({ stadiumId })} />
        </View>
        <HrPick
          label="日期口径"
          options={hrOptions(INVOICE_DATE_BASES)}
          value={filter.dateBasis}
          onChange={(dateBasis) => onChange({ dateBasis })}
        />
        <View style={blockStyles.row}>
          <FieldLabel text={`日期 · ${allDates ? '全部历史记录' : `${range.start} 至 ${range.end}`}`} />
          <Chip size="sm" label="全部日期" selected={allDates} onPress={() => onChange({ allDates: true })} />
        </View>
        <DateQuick
          custom
          keys={QUICK_RANGES}
          value={allDates ? { ...range, key: 'all' } : range}
          onChange={(picked) => onChange({ range: picked, allDates: false })}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  active: { backgroundColor: colors.primarySoft },
  field: { gap: 6 },
});
