import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { matchesKeyword } from '@/lib/format/text';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, spacing } from '@/lib/theme/tokens';

import { CheckMark } from './CheckMark';
import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Loading } from './Empty';
import { Icon } from './Icon';
import { Sheet } from './Sheet';
import { TextField } from './TextField';

interface PickOption<T> {
  value: T;
  label: string;
  sub?: string;
  /** A word or two after the label. */
  tag?: string;
  disabled?: boolean;
}

/** What a list of choices offers, whether one or many are picked. */
export interface ChoicesProps<T> {
  visible: boolean;
  title: string;
  options: readonly PickOption<T>[];
  onClose: () => void;
  /** Adds a first row that reports at once that nothing is chosen. */
  clearLabel?: string;
  clearTag?: string;
  maxHeightRatio?: number;
  /** By default, a list of more than eight has a search box. */
  searchable?: boolean;
  searchPlaceholder?: string;
  searchLabel?: string;
  /** The search box takes the keyboard as the sheet opens. */
  searchFirst?: boolean;
  /** By default, the label or the second line holds the keyword, blanks and case aside. */
  matches?: (option: PickOption<T>, keyword: string) => boolean;
  /** A first row that takes what was typed into the search box as the choice. */
  typedOption?: (keyword: string) => PickOption<T> | undefined;
  loading?: boolean;
  error?: string;
  emptyText?: string;
  noMatchText?: string;
  /** Drawn above the rows. */
  notice?: ReactNode;
  /** A line under the rows, in place of the texts of an empty list. */
  note?: string;
}

interface ChoiceSheetProps<T> extends ChoicesProps<T> {
  multiple?: boolean;
  chosen: readonly T[];
  /** Shown on the chosen row in place of the tick. */
  chosenText?: string;
  /** Null comes from the row of `clearLabel`. */
  onChoose: (value: T | null) => void;
  footer?: ReactNode;
}

const holdsKeyword = ({ label, sub }: PickOption<unknown>, keyword: string) =>
  matchesKeyword(keyword, label, sub);

export function ChoiceSheet<T extends string | number>(props: ChoiceSheetProps<T>) {
  const { visible, options, loading, error, emptyText = '暂无可选项' } = props;
  const { chosen, chosenText, multiple, onChoose } = props;
  const {
    searchable = options.length > 8,
    searchPlaceholder = '输入名称搜索',
    noMatchText = '没有匹配的选项',
    matches = holdsKeyword,
  } = props;

  // Every opening starts with an empty search box.
  const [search, setSearch] = useState({ visible, typed: '' });
  if (search.visible !== visible) setSearch({ visible, typed: visible ? '' : search.typed });

  const keyword = searchable ? search.typed.trim() : '';
  const shown = keyword ? options.filter((option) => matches(option, keyword)) : options;
  const typedOption = keyword ? props.typedOption?.(keyword) : undefined;
  const isBlank = !loading && !error && shown.length === 0 && !typedOption;
  const note = props.note || (isBlank && (keyword ? noMatchText : emptyText));

  const searchBox = searchable && (
    <TextField
      search
      aria-label={props.searchLabel ?? searchPlaceholder}
      placeholder={searchPlaceholder}
      value={search.typed}
      onChangeText={(typed) => setSearch({ visible, typed })}
      autoFocus={props.searchFirst}
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="done"
      left={<Icon name="search" size={16} color={colors.inkTertiary} />}
    />
  );

  return (
    <Sheet
      visible={visible}
      title={props.title}
      header={searchBox}
      footer={props.footer}
      maxHeightRatio={props.maxHeightRatio}
      onClose={props.onClose}
    >
      {props.notice}
      {loading && options.length === 0 && <Loading />}
      {!!error && <Text style={[styles.note, styles.error]}>{error}</Text>}
      {!!props.clearLabel && !keyword && (
        <Choice
          label={props.clearLabel}
          tag={props.clearTag}
          chosen={chosen.length === 0}
          chosenText={chosenText}
          onPress={() => onChoose(null)}
        />
      )}
      {typedOption && (
        <Pressable
          role="button"
          onPress={() => onChoose(typedOption.value)}
          style={dimmedWhenPressed(styles.choice)}
        >
          <Text style={[textStyles.body, styles.texts, styles.chosen]}>{typedOption.label}</Text>
          <Icon name="create-outline" color={colors.primary} />
        </Pressable>
      )}
      {shown.map(({ value, ...option }) => (
        <Choice
          key={value}
          {...option}
          multiple={multiple}
          chosen={chosen.includes(value)}
          chosenText={chosenText}
          onPress={() => onChoose(value)}
        />
      ))}
      {!!note && <Text style={styles.note}>{note}</Text>}
    </Sheet>
  );
}

interface ChoiceProps extends Omit<PickOption<unknown>, 'value'> {
  chosen: boolean;
  chosenText?: string;
  multiple?: boolean;
  onPress: () => void;
}

function Choice({ label, sub, tag, disabled, chosen, chosenText, multiple, onPress }: ChoiceProps) {
  const mark = chosenText ? (
    <Text aria-hidden style={styles.mark}>
      {chosenText}
    </Text>
  ) : (
    <Icon name="checkmark" color={colors.primary} />
  );
  return (
    <Pressable
      role={multiple ? 'checkbox' : 'radio'}
      aria-checked={chosen}
      disabled={disabled}
      onPress={onPress}
      style={dimmedWhenPressed([styles.choice, disabled && styles.disabled])}
    >
      {multiple && <CheckMark checked={chosen} />}
      <View style={styles.texts}>
        <Text style={[textStyles.body, chosen && styles.chosen]}>
          {label}
          {!!tag && <Text style={styles.tag}>{`  ${tag}`}</Text>}
        </Text>
        {!!sub && <Text style={textStyles.captionFaint}>{sub}</Text>}
      </View>
      {!multiple && chosen && mark}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  note: { ...textStyles.detailFaint, paddingVertical: spacing.xxl, lineHeight: 20, textAlign: 'center' },
  error: { color: colors.accent },
  choice: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  disabled: { opacity: 0.4 },
  texts: { flex: 1, gap: 2 },
  chosen: { fontWeight: font.weight.semibold, color: colors.primary },
  tag: { ...textStyles.tag, color: colors.primary },
  mark: { ...textStyles.detail, color: colors.primary },
});
