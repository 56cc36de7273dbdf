/*
 * Edits the list of fixed students, which the caller owns and gets back as a whole new list on
 * each change. A row needs a member before its card can be chosen, and the card request also needs
 * the store and course. Rows are matched by key instead of position, because pickers and requests
 * answer later, when rows may have been added or removed. Rows that arrive without names are
 * filled in by a background lookup, and their cells show a reading text until it answers.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, IconButton, radius, showAlert, spacing, TextAction, textStyles } from '@/components/ui';
import { FormOptionSheet, type PickerOption } from '@/components/work/kit/formPickers';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import type { ClassFormMember } from '@/lib/work/classes/classForm';
import {
  cardOptions,
  cardText,
  lacksNames,
  lookUpNames,
  newStudentRow,
  studentText,
  withMember,
  withNames,
  type CardScope,
} from '@/lib/work/classes/students';
import * as classesApi from '@/lib/work/facades/classesApi';
import { usePending } from '@/lib/work/kit/usePending';

interface ClassMemberCardsProps extends CardScope {
  /**
   * The key of a row must be unique and stay the same across edits, since pickers, requests and
   * name lookups all find their row by it.
   */
  rows: ClassFormMember[];
  onChange: (rows: ClassFormMember[]) => void;
}

/** The fixed students of a class, each with the card that pays for their lessons. */
export function ClassMemberCards(props: ClassMemberCardsProps) {
  const { rows, onChange, stadiumId, courseId } = props;
  // The key of the row whose student is being picked; null keeps the member picker closed.
  const [pickingKey, setPickingKey] = useState<string | null>(null);
  // Holds the options together with the row they were fetched for, as that row was when its card
  // cell was pressed.
  const cards = usePending<{ row?: ClassFormMember; options: PickerOption[] }>({ options: [] });
  const fetching = useAction();
  const isAwaited = useNameLookups(props);

  // Stops with an alert if the member, store or course is missing, because the request for cards
  // needs all three. The sheet opens only after the cards have arrived.
  function chooseCard(row: ClassFormMember) {
    const { memberId } = row;
    if (!memberId) return showAlert('请先选择学员');
    if (!stadiumId || !courseId) return showAlert('请先选择课程', '会员卡要按课程筛选，选好课程后再选卡');
    // Running under the row's key lets only that row's card cell show the loading text.
    return fetching.run({
      name: row.key,
      request: () => classesApi.paymentCards({ memberId, stadiumId, courseId }),
      onDone: (found) => cards.open({ row, options: cardOptions(row, found) }),
      onError: '会员卡加载失败',
    });
  }

  // The row may have got another member while these cards were on their way.
  const isCardRow = ({ key, memberId }: ClassFormMember) =>
    key === cards.choice.row?.key && memberId === cards.choice.row.memberId;

  // An empty choice stores a null cardId and a blank name. If the row was removed or now has
  // another member, isCardRow matches nothing and the rows keep their cards.
  function pickCard([cardId]: number[]) {
    const cardName = cards.choice.options.find(({ value }) => value === cardId)?.label ?? '';
    onChange(rows.map((row) => (isCardRow(row) ? { ...row, cardId: cardId ?? null, cardName } : row)));
  }

  // Deleting compares row objects, so exactly the pressed row goes. For the card sheet, flatMap
  // turns a null cardId into no entry, which leaves nothing selected.
  return (
    <View style={styles.rows}>
      {rows.map((row) => (
        <View key={row.key} style={styles.row}>
          <Cell
            label="选择学员"
            text={row.memberId && !isAwaited(row) ? studentText(row) : ''}
            note={row.memberPhone}
            placeholder={isAwaited(row) ? '学员读取中…' : '选择学员 ›'}
            onPress={() => setPickingKey(row.key)}
          />
          <Cell
            label="选择会员卡"
            text={row.cardId && !isAwaited(row) ? cardText(row) : ''}
            placeholder={isAwaited(row) ? '会员卡读取中…' : '请选择会员卡'}
            loading={fetching.running === row.key}
            onPress={() => chooseCard(row)}
          />
          <IconButton
            icon="trash-outline"
            label="删除这位学员"
            size={18}
            color={colors.inkTertiary}
            onPress={() => onChange(rows.filter((other) => other !== row))}
          />
        </View>
      ))}
      <View style={styles.adding}>
        {rows.length === 0 && <Text style={textStyles.detailFaint}>暂无数据，请先</Text>}
        <TextAction label="添加" onPress={() => onChange([...rows, newStudentRow()])} />
      </View>
      <MemberPicker
        visible={pickingKey !== null}
        allowCreate={false}
        stadiumId={stadiumId}
        onClose={() => setPickingKey(null)}
        onPick={(member) => {
          // Only the row with the remembered key is replaced, and the picker is closed after that
          // key has been used.
          onChange(rows.map((row) => (row.key === pickingKey ? withMember(row, member) : row)));
          setPickingKey(null);
        }}
      />
      <FormOptionSheet
        visible={cards.visible}
        title="选择会员卡"
        options={cards.choice.options}
        selected={rows.filter(isCardRow).flatMap(({ cardId }) => cardId ?? [])}
        emptyText="这位学员没有可用于本课程的会员卡"
        onChange={pickCard}
        onClose={cards.close}
      />
    </View>
  );
}

/** Looks up each row's names once, and puts them into the current rows. Answers which lookups are still under way. */
function useNameLookups({ rows, onChange, stadiumId, courseId }: ClassMemberCardsProps) {
  // One set for the component's whole life, changed in place. Adding a key causes no render; it
  // only keeps the effect from looking the same row up twice.
  const [attempted] = useState(() => new Set<string>());
  // This one is state, because an answer has to redraw the cells. It also ends the waiting for
  // rows whose names were not found.
  const [answered, setAnswered] = useState<string[]>([]);
  // Goes through useLatest so that the answer is merged into the rows as they are then, not as
  // they were at the request. Otherwise edits made during the wait would be overwritten.
  const fillIn = useLatest((found: ClassFormMember[]) => {
    onChange(withNames(rows, found));
    setAnswered([...answered, ...found.map(({ key }) => key)]);
  });
  // Runs whenever the rows change, but asks only for new nameless ones: with rows a and b both
  // nameless and a already attempted, just b is looked up. Keys are marked before the request
  // starts, so a rerun during the wait skips them. The answers of one batch are applied together,
  // once the slowest is in.
  useEffect(() => {
    const nameless = rows.filter((row) => lacksNames(row) && !attempted.has(row.key));
    if (nameless.length === 0) return;
    for (const { key } of nameless) attempted.add(key);
    void Promise.all(nameless.map((row) => lookUpNames(row, { stadiumId, courseId }))).then(fillIn);
  }, [rows, stadiumId, courseId, attempted, fillIn]);
  return (row: ClassFormMember) => lacksNames(row) && !answered.includes(row.key);
}

interface CellProps {
  label: string;
  text: string;
  note?: string;
  placeholder: string;
  /**
   * Takes precedence over text and placeholder, and disables the press meanwhile.
   */
  loading?: boolean;
  onPress: () => void;
}

function Cell({ label, text, note, placeholder, loading, onPress }: CellProps) {
  return (
    <Pressable role="button" aria-label={label} disabled={loading} onPress={onPress} style={styles.cell}>
      <Text numberOfLines={2} style={text && !loading ? textStyles.detail : textStyles.detailFaint}>
        {loading ? '加载中…' : text || placeholder}
      </Text>
      {!!note && <Text style={textStyles.microFaint}>{note}</Text>}
    </Pressable>
  );
}

/**
 * The row centres its children, but a cell stretches, so both cells stay equally tall when one has
 * a phone number or a second line.
 */
const styles = StyleSheet.create({
  rows: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  cell: {
    flex: 1,
    alignSelf: 'stretch',
    justifyContent: 'center',
    minHeight: 46,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  adding: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: 32 },
});
