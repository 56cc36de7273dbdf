/*
 * Edits the list of events in a tournament being organized, with a dialog for one event at a time.
 * The parent owns the list and gets a new array on each change, while this component remembers
 * just which index is open. EventDialog works on a draft of that event, and nothing of the draft
 * reaches the list until it is saved. A newly added event is the exception in part: it joins the
 * list blank before its dialog opens, and stays there if the dialog is closed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Block,
  Button,
  CardList,
  CheckRow,
  ChipGroup,
  colors,
  Icon,
  IconButton,
  radius,
  Sheet,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { yuanToCents } from '@/lib/format/money';
import { categoryText } from '@/lib/tournament/labels';
import {
  BLANK_EVENT,
  eventSummary,
  feeFieldText,
  GENDER_OPTIONS,
  withCategory,
} from '@/lib/tournament/organizeForm';
import { EventCategory, FeeMode, type OrganizeEventInput } from '@/lib/tournament/types';

/**
 * Relies on EventCategory being a plain object of values. Object.values on a numeric enum would
 * return its names as well, and they would turn up as chips.
 */
const CATEGORY_OPTIONS = Object.values(EventCategory).map((value) => ({ value, label: categoryText(value) }));
const FEE_OPTIONS = [
  { value: FeeMode.Offline, label: '免费 / 线下收' },
  { value: FeeMode.Online, label: '线上收款' },
];

interface EventsEditorProps {
  events: readonly OrganizeEventInput[];
  onChange: (events: OrganizeEventInput[]) => void;
}

export function EventsEditor({ events, onChange }: EventsEditorProps) {
  // -1 means that no event is open: events[-1] is undefined, so the dialog is not mounted.
  const [editedIndex, setEditedIndex] = useState(-1);
  const edited = events[editedIndex];
  const close = () => setEditedIndex(-1);

  function add() {
    onChange([...events, BLANK_EVENT]);
    // The old length is the index of the event just appended: with two events, the new one sits at
    // 2.
    setEditedIndex(events.length);
  }
  function save(saved: OrganizeEventInput) {
    // Finds the event by its place, not by identity, because two freshly added events are the same
    // BLANK_EVENT object.
    onChange(events.map((event, index) => (index === editedIndex ? saved : event)));
    close();
  }
  function remove(removed: number) {
    // Keeps at least one event in the list. The void lets the handler leave early without
    // returning what showAlert gives.
    if (events.length === 1) return void showAlert('至少保留一个比赛项目');
    onChange(events.filter((_, index) => index !== removed));
  }

  return (
    <Block
      title="比赛项目"
      aside={<Button title="添加项目" icon="add" variant="soft" size="sm" onPress={add} />}
    >
      <Text style={styles.hint}>
        一个赛事可以挂多个项目（男单 / 女双 / 青少年组…），报名、签表、成绩都按项目分开
      </Text>
      <CardList>
        {events.map((event, index) => (
          <Pressable key={index} role="listitem" onPress={() => setEditedIndex(index)} style={styles.row}>
            <View style={styles.texts}>
              <Text style={event.name ? textStyles.subtitle : textStyles.bodyFaint}>
                {event.name || '未命名项目（点此填写）'}
              </Text>
              <Text style={textStyles.captionMuted}>{eventSummary(event)}</Text>
            </View>
            <IconButton
              icon="trash-outline"
              label="删除项目"
              size={18}
              color={colors.inkTertiary}
              onPress={() => remove(index)}
            />
            <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
          </Pressable>
        ))}
      </CardList>
      {edited && <EventDialog initial={edited} onSave={save} onClose={close} />}
    </Block>
  );
}

interface EventDialogProps {
  initial: OrganizeEventInput;
  onSave: (event: OrganizeEventInput) => void;
  onClose: () => void;
}

function EventDialog({ initial, onSave, onClose }: EventDialogProps) {
  // Reads initial just once, when the dialog mounts. That works because closing unmounts it, so
  // the next event opened starts from its own values.
  const [event, setEvent] = useState(initial);
  // Kept as typed, so that "12." can become "12.5".
  const [fee, setFee] = useState(() => feeFieldText(initial.feeCent));
  // Builds on the latest draft, so changes made in quick succession do not overwrite each other.
  // It makes a copy, which keeps the shared BLANK_EVENT and the parent's events untouched.
  const change = (fields: Partial<OrganizeEventInput>) => setEvent((now) => ({ ...now, ...fields }));

  function chooseFeeMode(feeMode: number) {
    change({ feeMode });
    // Clears the fee along with its field, so that text no longer on screen can neither be saved
    // as a fee nor stop the save.
    if (feeMode === FeeMode.Offline) setFee('');
  }
  function saveEvent() {
    const name = event.name.trim();
    if (!name) return void showAlert('请填写项目名称', '例如「男子单打」「3.0-3.5 混双」');
    // An empty field is a fee of 0, and "12.5" becomes 1250 cents. Text that is no amount gives
    // null, which is kept apart from 0.
    const feeCent = fee ? yuanToCents(fee) : 0;
    // A typing error must not count as 0, which would make the event free.
    if (feeCent === null) return void showAlert('请填写正确的报名费', '例如 50 或 12.5');
    onSave({ ...event, name, feeCent });
  }

  // The sheet is visible for as long as it is mounted. The signup limit keeps the digits of what
  // is typed, so "1a6" becomes 16; an emptied field becomes 0, which means no limit and is shown
  // as blank again.
  return (
    <Sheet
      visible
      title="比赛项目"
      placement="center"
      maxHeightRatio={0.92}
      onClose={onClose}
      footer={<Button title="保存项目" onPress={saveEvent} />}
    >
      <View style={styles.fields}>
        <TextField
          label="项目名称"
          placeholder="如「男子单打」「3.0-3.5 混双」"
          maxLength={40}
          value={event.name}
          onChangeText={(name) => change({ name })}
        />
        <ChipGroup<number>
          label="比赛主体"
          options={CATEGORY_OPTIONS}
          value={event.category}
          onChange={(category) => setEvent(withCategory(event, category))}
        />
        <ChipGroup<number>
          label="性别限制"
          options={GENDER_OPTIONS}
          value={event.genderLimit}
          onChange={(genderLimit) => change({ genderLimit })}
        />
        {event.category === EventCategory.Double && (
          <CheckRow
            label="必须两人一起报名"
            hint="勾上后报名时要填搭档信息；不勾则可单人报名后自行找搭档"
            checked={event.pairSignup}
            onPress={() => change({ pairSignup: !event.pairSignup })}
          />
        )}
        <TextField
          label="报名人数上限（选填，0=不限）"
          placeholder="如 16"
          inputMode="numeric"
          value={String(event.signupLimit || '')}
          onChangeText={(typed) => change({ signupLimit: Number(typed.replace(/\D/g, '')) })}
        />
        <ChipGroup<number>
          label="报名费"
          options={FEE_OPTIONS}
          value={event.feeMode}
          onChange={chooseFeeMode}
        />
        {event.feeMode === FeeMode.Online && (
          <TextField
            label="报名费（元）"
            placeholder="如 50"
            inputMode="decimal"
            value={fee}
            onChangeText={setFee}
          />
        )}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  hint: { ...textStyles.captionFaint, lineHeight: 18 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  texts: { flex: 1, gap: 3 },
  fields: { gap: spacing.lg },
});
