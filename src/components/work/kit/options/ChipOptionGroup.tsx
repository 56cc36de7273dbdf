import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Chip, spacing, textStyles, type ChipProps } from '@/components/ui';
import {
  filterOptions,
  pickedNames,
  showOptionSearch,
  type NamedOption,
  type OptionKey,
  type OptionKind,
} from '@/lib/work/kit/options';

import { FilterRow } from '../frame/FilterRow';
import { Hint } from '../frame/Hint';
import { OptionSearch } from './OptionSearch';
import { PickedCount } from './PickedCount';

interface ChipOptionGroupProps<Key extends OptionKey> {
  options: readonly NamedOption<Key>[];
  selected: readonly Key[];
  /** The caller replaces, clears or toggles. */
  onPress: (id: Key) => void;
  multiple?: boolean;
  kind?: OptionKind;
  /** Not shown. Its wording only decides whether there is a search box. */
  title?: string;
  /** A first chip of the caller's own, such as "全部门店". */
  before?: ReactNode;
  disabled?: boolean;
  searchPlaceholder?: string;
  emptyText?: string;
  unit?: string;
  size?: ChipProps['size'];
  summary?: boolean;
}

export function ChipOptionGroup<Key extends OptionKey>(props: ChipOptionGroupProps<Key>) {
  const { options, selected, onPress, multiple, kind, title, before, disabled } = props;
  const { emptyText = '暂无可选项', size = 'sm', summary = true } = props;
  const [typed, setTyped] = useState('');
  const searchable = showOptionSearch(options, { kind, title });
  const keyword = searchable ? typed.trim() : '';
  const shown = filterOptions(options, keyword);
  const names = multiple && summary ? pickedNames(options, selected) : [];
  const leading = !keyword && before;

  return (
    <View style={styles.group}>
      {searchable && (
        <OptionSearch value={typed} onChangeText={setTyped} placeholder={props.searchPlaceholder} />
      )}
      {names.length > 0 && (
        <View style={styles.summary}>
          <Text numberOfLines={1} style={styles.names}>{`已选：${names.join('、')}`}</Text>
          <PickedCount count={selected.length} unit={props.unit} />
        </View>
      )}
      {shown.length === 0 && !leading ? (
        <Hint>{keyword ? '没有匹配的选项' : emptyText}</Hint>
      ) : (
        <FilterRow>
          {leading}
          {shown.map(({ id, name }) => (
            <Chip
              key={id}
              label={name}
              size={size}
              checkbox={multiple}
              disabled={disabled}
              selected={selected.includes(id)}
              onPress={() => onPress(id)}
            />
          ))}
        </FilterRow>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.sm },
  summary: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  names: { ...textStyles.captionMuted, flexShrink: 1 },
});
