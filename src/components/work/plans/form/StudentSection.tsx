/*
 * Collects the students to enrol along with a new plan and the membership card each will pay with.
 * The rows live in the shared draft, not here; each row loads the cards usable for the current
 * store and course and reports its choice back through `onChange`. Changing the store or course
 * therefore makes the rows load again and settle their cards anew. The member id identifies a row
 * throughout, so it must stay unique in the list.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Chip, colors, RetryLine, showAlert, spacing, textStyles } from '@/components/ui';
import { FormCard } from '@/components/work/kit/formFields';
import { FilterRow, Hint, Section } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useLoad } from '@/lib/load/useLoad';
import { spaceCardText } from '@/lib/work/courts/orderTexts';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coachApi from '@/lib/work/facades/coachApi';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import { cardAmong, studentName, type PlanStudentRow } from '@/lib/work/plans/form';
import type { PlanForm } from '@/lib/work/plans/usePlanForm';

import { SmallButton } from '../SmallButton';

export function StudentSection({ form: { draft, setDraft, course } }: { form: PlanForm }) {
  const { students, stadiumId, courseId } = draft;
  const [picking, setPicking] = useState(false);
  // Takes a function because several rows can finish loading close together. Each change then
  // starts from the newest list; building on the `students` of this render would let one row's
  // answer undo another's.
  const setRows = (next: (rows: PlanStudentRow[]) => PlanStudentRow[]) =>
    setDraft((before) => ({ ...before, students: next(before.students) }));

  // A course is needed first because the rows ask for cards by course. Without one the user gets
  // the reason instead of the picker.
  function begin() {
    if (course) setPicking(true);
    else void showAlert('请先选择课程类型', '会员卡能不能用于这节课要按课程判断。');
  }

  // Refuses a member who is already listed. The id is the React key and the handle for updates and
  // removal, so two rows with one id would change and vanish together. A new row starts with no
  // card and gets one from its own card load or a tap.
  function add(member: MemberOption) {
    setPicking(false);
    if (students.some((row) => row.member.id === member.id)) void showAlert('已经添加过这位学员');
    else setRows((rows) => [...rows, { member, cardId: null }]);
  }

  // Changes are merged into the row with the matching id. If a load answers after its row was
  // removed, no id matches and the list keeps its contents, so the student doesn't come back.
  return (
    <Section title="学员" hint="可不加；建好计划后立即用所选会员卡扣课报名">
      <FormCard>
        {students.length === 0 && <Text style={textStyles.detailFaint}>暂无学员</Text>}
        {students.map(({ member, cardId }) => (
          <StudentRow
            key={member.id}
            member={member}
            cardId={cardId}
            stadiumId={stadiumId}
            courseId={courseId}
            onChange={(fields) =>
              setRows((rows) =>
                rows.map((row) => (row.member.id === member.id ? { ...row, ...fields } : row)),
              )
            }
            onRemove={() => setRows((rows) => rows.filter((row) => row.member.id !== member.id))}
          />
        ))}
        <Button
          fullWidth
          size="sm"
          variant="outline"
          icon="person-add-outline"
          title="添加学员"
          onPress={begin}
        />
      </FormCard>
      <MemberPicker
        transaction
        visible={picking}
        stadiumId={stadiumId}
        onPick={add}
        onClose={() => setPicking(false)}
      />
    </Section>
  );
}

/**
 * The row's own data, spread out from the draft, plus the store and course that decide which cards
 * fit.
 */
interface StudentRowProps extends PlanStudentRow {
  stadiumId: number | null;
  courseId: number | null;
  /**
   * Takes only the fields that change; those left out keep their values, so setting a card leaves
   * the member alone and the reverse.
   */
  onChange: (fields: Partial<PlanStudentRow>) => void;
  onRemove: () => void;
}

function StudentRow({ member, cardId, stadiumId, courseId, onChange, onRemove }: StudentRowProps) {
  const { id } = member;
  const name = studentName(member);
  // A class knows its students by their ids only.
  useLoad(() => classesApi.member(id), [id], {
    enabled: !memberLabel(member),
    reloadOnFocus: false,
    // Fills in a member that came with an id and no label. The id is taken from the row, not from
    // the answer, so the key and the match in the parent's update stay the same.
    onLoaded: ({ phone, nickname, realName }) => onChange({ member: { id, phone, nickname, realName } }),
  });
  // Loads again when the member, store or course changes, since each can alter which cards fit.
  // The 0 is there for the type: without a store the load is disabled, so it isn't sent.
  const cards = useLoad(
    () => coachApi.paymentCards({ memberId: id, stadiumId: stadiumId ?? 0, courseId }),
    [id, stadiumId, courseId],
    {
      enabled: !!stadiumId,
      reloadOnFocus: false,
      // Checks the current choice against the new list, so a card picked for an earlier course or
      // store isn't carried over unexamined.
      onLoaded: (found) => onChange({ cardId: cardAmong(found, cardId) }),
      // Clears the card when the list can't be loaded. Otherwise one picked for the previous
      // course would stay in the draft unconfirmed; after a retry the choice starts from none.
      onFailed: () => onChange({ cardId: null }),
    },
  );

  // An undefined list and an empty one mean different things here. Undefined is still loading and
  // shows a hint, while length 0 is a finished answer and tells the user to remove the row. With
  // cards present but none chosen, the chips are followed by a prompt to choose.
  return (
    <View role="group" aria-label={name} style={styles.row}>
      <View style={styles.head}>
        <View style={styles.who}>
          <Text style={textStyles.title}>{name}</Text>
          {!!member.phone && <Text style={textStyles.captionMuted}>{member.phone}</Text>}
        </View>
        <SmallButton
          title="删除"
          accessibilityLabel={`删除学员${name}`}
          tint={colors.danger}
          onPress={onRemove}
        />
      </View>
      {cards.error ? (
        <RetryLine error={cards.error} onRetry={cards.reload} />
      ) : (
        !cards.data && <Hint>加载会员卡…</Hint>
      )}
      {cards.data?.length === 0 && (
        <Text style={styles.fault}>
          没有可用于本课程的培训卡 /
          通用卡（正在退款的卡暂不能扣课），请删除这一行，建好计划后在详情里「添加报名」
        </Text>
      )}
      {!!cards.data?.length && (
        <>
          <FilterRow>
            {cards.data.map((card) => (
              <Chip
                key={card.id}
                size="sm"
                label={`${card.name} · ${spaceCardText(card)}`}
                selected={card.id === cardId}
                onPress={() => onChange({ cardId: card.id })}
              />
            ))}
          </FilterRow>
          {!cardId && <Text style={styles.fault}>请选择会员卡</Text>}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    gap: spacing.sm,
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  who: { flex: 1, gap: 2 },
  fault: { ...textStyles.caption, color: colors.accent },
});
