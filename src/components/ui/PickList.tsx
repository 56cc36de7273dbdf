import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { formatNumber } from '@/lib/format/number';
import { matchesKeyword } from '@/lib/format/text';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, spacing } from '@/lib/theme/tokens';

import { Button } from './Button';
import { CheckMark } from './CheckMark';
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

interface PickOne<T> {
  multiple?: false;
  value: T | null | undefined;
  /** Null comes from the row of `clearLabel`. */
  onPick: (value: T | null) => void;
  /** Marks the chosen row in place of the tick. */
  chosenText?: string;
}

interface PickMany<T> {
  multiple: true;
  values: readonly T[];
  onConfirm: (values: T[]) => void;
  /** Nothing is pending: every tap reaches `onConfirm` at once, and the button only closes the sheet. */
  live?: boolean;
  /** False leaves out the button "清空". */
  clearable?: boolean;
  /** "清空" confirms the empty choice, rather than only unticking. */
  clearConfirms?: boolean;
  confirmText?: (count: number) => string;
}

type PickListProps<T> = (PickOne<T> | PickMany<T>) & {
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
};

const countedConfirm = (count: number) => (count > 0 ? `确定（已选 ${formatNumber(count)} 项）` : '确定');

const holdsKeyword = ({ label, sub }: PickOption<unknown>, keyword: string) =>
  matchesKeyword(keyword, label, sub);

/** A sheet of choices. One is picked by a tap; many stay pending until they are confirmed. */
export function PickList<T extends string | number>(props: PickListProps<T>) {
  const { visible, title, options, onClose, loading, error, emptyText = '暂无可选项' } = props;
  const {
    searchPlaceholder = '输入名称搜索',
    noMatchText = '没有匹配的选项',
    matches = holdsKeyword,
  } = props;
  const searchable = props.searchable ?? options.length > 8;

  const fresh = { visible, typed: '', pending: props.multiple ? [...props.values] : [] };
  const [draft, setDraft] = useState(fresh);
  if (draft.visible !== visible) setDraft(visible ? fresh : { ...draft, visible });

  const { typed } = draft;
  const pending = props.multiple && props.live ? [...props.values] : draft.pending;
  const keyword = searchable ? typed.trim() : '';
  const shown = keyword ? options.filter((option) => matches(option, keyword)) : options;
  const typedOption = keyword ? props.typedOption?.(keyword) : undefined;
  const settledEmpty = !loading && !error && shown.length === 0 && !typedOption;
  const note = props.note || (settledEmpty && (keyword ? noMatchText : emptyText));
  const chosenText = props.multiple ? undefined : props.chosenText;

  function confirm(values: T[]) {
    if (props.multiple) props.onConfirm(values);
    onClose();
  }

  function choose(value: T | null) {
    if (!props.multiple) {
      props.onPick(value);
      onClose();
      return;
    }
    const others = pending.filter((other) => other !== value);
    const next = value === null ? [] : pending.includes(value) ? others : [...others, value];
    if (props.live) props.onConfirm(next);
    else if (value === null) confirm(next);
    else setDraft({ ...draft, pending: next });
  }

  const search = searchable && (
    <TextField
      aria-label={props.searchLabel ?? searchPlaceholder}
      placeholder={searchPlaceholder}
      value={typed}
      onChangeText={(text) => setDraft({ ...draft, typed: text })}
      autoFocus={props.searchFirst}
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="done"
      left={<Icon name="search" size={16} color={colors.inkTertiary} />}
    />
  );

  const footer = props.multiple ? (
    <View style={styles.buttons}>
      {props.clearable !== false && (
        <Button
          title="清空"
          variant="outline"
          onPress={() => (props.clearConfirms ? confirm([]) : setDraft({ ...draft, pending: [] }))}
          style={styles.clear}
        />
      )}
      <Button
        title={(props.confirmText ?? countedConfirm)(pending.length)}
        onPress={() => (props.live ? onClose() : confirm(pending))}
        style={styles.confirm}
      />
    </View>
  ) : undefined;

  return (
    <Sheet
      visible={visible}
      title={title}
      header={search}
      footer={footer}
      maxHeightRatio={props.maxHeightRatio}
      onClose={onClose}
    >
      {props.notice}
      {loading && options.length === 0 && <Loading />}
      {!!error && <Text style={[styles.note, styles.error]}>{error}</Text>}
      {!!props.clearLabel && !keyword && (
        <Choice
          label={props.clearLabel}
          tag={props.clearTag}
          chosen={props.multiple ? pending.length === 0 : props.value == null}
          chosenText={chosenText}
          onPress={() => choose(null)}
        />
      )}
      {typedOption && (
        <Pressable role="button" onPress={() => choose(typedOption.value)} style={styles.choice}>
          <Text style={[textStyles.body, styles.texts, styles.chosen]}>{typedOption.label}</Text>
          <Icon name="create-outline" color={colors.primary} />
        </Pressable>
      )}
      {shown.map(({ value, label, sub, tag, disabled }) => (
        <Choice
          key={value}
          label={label}
          sub={sub}
          tag={tag}
          disabled={disabled}
          multiple={props.multiple}
          chosenText={chosenText}
          chosen={props.multiple ? pending.includes(value) : props.value === value}
          onPress={() => choose(value)}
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
      style={[styles.choice, disabled && styles.disabled]}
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
  buttons: { flexDirection: 'row', gap: spacing.md },
  clear: { flex: 1 },
  confirm: { flex: 2 },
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
