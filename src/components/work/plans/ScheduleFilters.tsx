/*
 * Draws one drop-down for each filter key, each with a searchable list in which several options
 * can be ticked. The chosen ids come from the caller's value and go back through `onChange`, while
 * each drop-down keeps its own open state and loaded options. Options are fetched when a drop-down
 * is first opened and kept until the store they were loaded for changes.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { ChipRow, PickList, spacing, textStyles } from '@/components/ui';
import { FilterEntry, type NamedOption } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import { PLAN_FILTER_TEXT, selectText } from '@/lib/work/plans/filterOptions';
import { numbersIn, withChoice, type PlanFilterKey, type PlanFilterValue } from '@/lib/work/plans/listRules';

interface ScheduleFiltersProps {
  value: PlanFilterValue;
  onChange: (value: PlanFilterValue) => void;
  /**
   * The drop-downs appear in this order. An empty list renders nothing at all, not even the row.
   */
  keys: readonly PlanFilterKey[];
  /** Narrows the classes and the courts. */
  stadiumId?: number | null;
}

/** The drop-downs above a list of plans. The caller owns their value. */
export function ScheduleFilters({ value, onChange, keys, stadiumId }: ScheduleFiltersProps) {
  if (keys.length === 0) return null;
  // The store is passed only to filters marked `byStore`; the others get null, so a change of
  // store does not make them load again. A missing store, or an id of 0, also becomes null.
  return (
    <ChipRow style={styles.row} contentContainerStyle={styles.end}>
      {keys.map((key) => (
        <Select
          key={key}
          name={key}
          ids={numbersIn(value[key])}
          stadiumId={(PLAN_FILTER_TEXT[key].byStore && stadiumId) || null}
          onPick={(ids) => onChange(withChoice(value, key, ids))}
        />
      ))}
    </ChipRow>
  );
}

interface SelectProps {
  name: PlanFilterKey;
  ids: number[];
  stadiumId: number | null;
  onPick: (ids: number[]) => void;
}

/**
 * Confirmed ids go straight to the caller, and the text on the closed entry is derived from them,
 * so a choice and its label cannot drift apart.
 */
function Select({ name, ids, stadiumId, onPick }: SelectProps) {
  const { all, title, load } = PLAN_FILTER_TEXT[name];
  const [open, setOpen] = useState(false);
  // The options are kept together with the store they belong to, so outdated ones can be
  // recognised without an effect that clears them.
  const [held, setHeld] = useState<{ stadiumId: number | null; options: NamedOption[] } | null>(null);
  // After a change from store 3 to store 5 the held options no longer match and count as not
  // loaded. The comparison must be strict: before the first load the left side is `undefined`,
  // which would loosely equal a null store and make `held.options` fail.
  const options = held?.stadiumId === stadiumId ? held.options : null;
  // Loading waits until the list is open and has no options for this store, so closed drop-downs
  // send nothing and reopening one reuses what it holds.
  const { error, reload } = useLoad(() => load(stadiumId), [stadiumId], {
    enabled: open && !options,
    onLoaded: (loaded) => setHeld({ stadiumId, options: loaded }),
  });
  // `options` can be null here while ids are already chosen, since a closed drop-down may not have
  // loaded its names yet.
  const text = selectText(name, ids, options);

  // An empty array stands in until the options arrive, with a note that they are loading. After an
  // error that note becomes a blank, so it does not contradict the retry line.
  return (
    <View style={styles.select}>
      <FilterEntry
        text={text}
        active={ids.length > 0}
        accessibilityLabel={`${title}，当前${text}`}
        onPress={() => setOpen(true)}
      />
      <PickList
        multiple
        searchable
        clearConfirms
        visible={open}
        title={title}
        clearLabel={all}
        options={(options ?? []).map((option) => ({ value: option.id, label: option.name }))}
        values={ids}
        onConfirm={onPick}
        onClose={() => setOpen(false)}
        note={options ? undefined : error ? ' ' : '加载中…'}
        notice={
          !!error && (
            <Pressable role="button" onPress={reload} style={styles.retry}>
              <Text style={textStyles.error}>{`${error} · 点击重试`}</Text>
            </Pressable>
          )
        }
      />
    </View>
  );
}

/**
 * The negative margin lets the row scroll out to the edge, and the equal padding at its end keeps
 * the last drop-down clear of it.
 */
const styles = StyleSheet.create({
  // It stands last in its line, and runs to the edge.
  row: { flexGrow: 1, flexShrink: 1, marginRight: -spacing.md },
  end: { paddingRight: spacing.md },
  select: { maxWidth: 196 },
  retry: { alignItems: 'center', paddingVertical: spacing.md },
});
