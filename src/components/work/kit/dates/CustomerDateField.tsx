/*
 * A form field for one day, which opens a calendar in a sheet. The day picked there is only a
 * draft in `pending`; the caller's value changes when the confirm button is pressed. Closing the
 * sheet in another way leaves the value as it was. Clearing skips the sheet and reports an empty
 * string at once.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, dimmedWhenPressed, Icon, IconButton, Sheet, spacing } from '@/components/ui';
import { ymd } from '@/lib/work/kit/dates';
import { useToday } from '@/lib/load/useNow';
import { usePending } from '@/lib/work/kit/usePending';

import { fieldStyles } from '../form/fieldStyles';
import { RowLabel } from '../form/RowLabel';
import { DayCalendar } from './DayCalendar';

interface CustomerDateFieldProps {
  /** "YYYY-MM-DD" or empty. */
  value: string;
  /**
   * Gets a "YYYY-MM-DD" day after confirming, or an empty string after clearing.
   */
  onChange: (day: string) => void;
  label?: string;
  required?: boolean;
  placeholder?: string;
  title?: string;
  clearable?: boolean;
}

export function CustomerDateField(props: CustomerDateFieldProps) {
  const { value, onChange, label, required, placeholder = '请选择日期', title = '选择日期' } = props;
  const today = ymd(useToday());
  const pending = usePending('');
  // With an empty value there is nothing to clear, so the calendar icon is shown instead of the
  // clear button.
  const canClear = props.clearable && !!value;

  // Runs only with a day chosen, since the button is disabled while the draft is empty.
  function confirm() {
    onChange(pending.choice);
    pending.close();
  }

  // The clear button lies over the field as its sibling, not inside the Pressable, so pressing it
  // does not also open the sheet.
  return (
    <View>
      <Pressable
        role="button"
        aria-label={`${title}，${value || placeholder}`}
        onPress={() => pending.open(value)}
        style={dimmedWhenPressed([fieldStyles.box, canClear && styles.roomForClear])}
      >
        {!!label && <RowLabel text={label} required={required} />}
        <Text
          numberOfLines={1}
          style={[fieldStyles.value, styles.value, !!label && styles.beside, !value && styles.muted]}
        >
          {value || placeholder}
        </Text>
        {!canClear && <Icon name="calendar-outline" size={18} color={colors.inkTertiary} />}
      </Pressable>
      {canClear && (
        <IconButton
          icon="close-circle"
          label="清除日期"
          size={18}
          color={colors.inkTertiary}
          onPress={() => onChange('')}
          style={styles.clear}
        />
      )}
      <Sheet
        visible={pending.visible}
        title={title}
        onClose={pending.close}
        footer={
          <Button
            fullWidth
            title={pending.choice ? `确定 ${pending.choice}` : '请选择日期'}
            disabled={!pending.choice}
            onPress={confirm}
          />
        }
      >
        <DayCalendar selected={pending.choice} today={today} onPick={pending.setChoice} />
      </Sheet>
    </View>
  );
}

/**
 * The 18 in `roomForClear` is the size of the clear icon and must change with it, or a long text
 * may run under the button. `clear` is stretched between top and bottom, and its `height: 'auto'`
 * lets it follow the height of the field.
 */
const styles = StyleSheet.create({
  value: { flex: 1 },
  beside: { textAlign: 'right' },
  muted: { color: colors.inkTertiary },
  roomForClear: { paddingRight: spacing.md + 18 + spacing.sm },
  clear: { position: 'absolute', top: 0, bottom: 0, right: 2, height: 'auto' },
});
