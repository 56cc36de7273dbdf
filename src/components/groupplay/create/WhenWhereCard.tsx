/*
 * Edits when and where a play takes place: date, start, end, place, court number and the deadline.
 * The form belongs to the owner, and each edit goes up through onChange as a partial change, while
 * the state kept here tells just which sheets are open. The date and time fields share one
 * component, PickedField, set up from the PICKERS table. The place can be typed by hand or chosen
 * in a sheet that is loaded on demand.
 */
import { Suspense, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, radius, spacing, TextAction, textStyles } from '@/components/ui';
import { usualDeadline } from '@/lib/groupplay/playDraft';
import { lazyPart } from '@/lib/load/lazyPart';

import { DateTimePickerSheet } from './DateTimePickerSheet';
import { Field, formStyles, PlayInput, type PlayCardProps } from './playFields';

/**
 * The module is imported when the sheet is first rendered, which keeps it out of the card's own
 * loading.
 */
const PostLocationSheet = lazyPart(
  async () => (await import('@/components/location/PostLocationSheet')).PostLocationSheet,
);

/**
 * The keys must stay equal to the form's field names, because PickedField writes its result under
 * the key. `as const` keeps the modes as literals, which the picker's `mode` prop requires.
 */
const PICKERS = {
  date: { label: '日期', icon: 'calendar-outline', title: '选择日期', mode: 'date' },
  start: { label: '开始', icon: 'time-outline', title: '开始时间', mode: 'time' },
  end: { label: '结束', icon: 'time-outline', title: '结束时间', mode: 'time' },
  deadline: { label: '成局截止', icon: 'hourglass-outline', title: '成局截止时间', mode: 'datetime' },
} as const;

/**
 * Typing a place sends the text alone, whereas choosing one sends the picked place together with
 * its name, so the text box follows the choice. An empty choice is ignored. The deadline's change
 * also carries the form's current date, so the two reach the owner together.
 */
export function WhenWhereCard({ form, onChange }: PlayCardProps) {
  // 'unused' keeps the sheet unmounted, and so not loaded, until the first tap. After that it
  // moves between 'open' and 'closed' and stays mounted, so closing is a change of `visible` and
  // not a removal.
  const [placeSheet, setPlaceSheet] = useState<'unused' | 'open' | 'closed'>('unused');
  return (
    <Card padded style={formStyles.card}>
      <PickedField name="date" value={form.date} onChange={onChange} />
      <View style={styles.pair}>
        <View style={styles.half}>
          <PickedField name="start" value={form.start} onChange={onChange} />
        </View>
        <View style={styles.half}>
          <PickedField name="end" value={form.end} onChange={onChange} />
        </View>
      </View>
      <PlayInput
        icon="location-outline"
        label="地点"
        placeholder="搜索球馆 / 球场，或手动输入"
        value={form.place}
        onChangeText={(place) => onChange({ place })}
        right={<TextAction label="搜索选点" onPress={() => setPlaceSheet('open')} />}
      />
      <PlayInput
        icon="grid-outline"
        label="场地号（选填）"
        placeholder="如 3号场 / A2"
        maxLength={20}
        value={form.courtNo}
        onChangeText={(courtNo) => onChange({ courtNo })}
      />
      <PickedField
        required
        name="deadline"
        value={form.deadline}
        proposal={usualDeadline(form)}
        placeholder="点击选择截止时间"
        onChange={(picked) => onChange({ ...picked, date: form.date })}
      />
      {placeSheet !== 'unused' && (
        <Suspense>
          <PostLocationSheet
            visible={placeSheet === 'open'}
            onClose={() => setPlaceSheet('closed')}
            onSelect={(picked) => picked && onChange({ picked, place: picked.name })}
          />
        </Suspense>
      )}
    </Card>
  );
}

interface PickedFieldProps extends Pick<PlayCardProps, 'onChange'> {
  name: keyof typeof PICKERS;
  value: string;
  /** The value that the picker proposes when there is none yet. */
  proposal?: string;
  placeholder?: string;
  required?: boolean;
}

/**
 * A proposal is just where the picker starts. The box goes on showing the placeholder, and the
 * form stays empty, until the user confirms.
 */
function PickedField({ name, value, proposal = '', placeholder, required, onChange }: PickedFieldProps) {
  const { label, icon, title, mode } = PICKERS[name];
  // The picker calls onClose itself after onConfirm, so the confirm handler need not reset this.
  const [picking, setPicking] = useState(false);
  return (
    <Field icon={icon} label={required ? `${label} *` : label}>
      <Pressable
        role="button"
        aria-label={`${label} ${value || placeholder}`}
        onPress={() => setPicking(true)}
        style={styles.box}
      >
        <Text style={value ? textStyles.body : textStyles.bodyFaint}>{value || placeholder}</Text>
        <Icon name="chevron-down" size={15} color={colors.inkTertiary} />
      </Pressable>
      <DateTimePickerSheet
        visible={picking}
        value={value || proposal}
        title={title}
        mode={mode}
        onClose={() => setPicking(false)}
        onConfirm={(picked) => onChange({ [name]: picked })}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: spacing.md },
  half: { flex: 1 },
  box: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 15,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
});
