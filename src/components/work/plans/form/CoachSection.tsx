/*
 * Lets the coaches of a plan be chosen within its form, or merely names the coach where the form
 * is used by one. The candidates, their ranking and the written advice come from `advice`, while
 * the chosen ids live in the form's draft and are changed only through `change`. Keyword, filter
 * and unfolding are kept here, as they affect what is listed and not what is chosen. The list runs
 * from chosen coaches who are no longer offered, through the leading ones, to the others, who are
 * folded away at first.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  CheckMark,
  Chip,
  colors,
  radius,
  RetryLine,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { FilterRow, Hint, OptionSearch, Pill, SectionCard } from '@/components/work/kit';
import { toggleValue } from '@/lib/format/toggleValue';
import {
  COACH_FILTERS,
  coachesNotOffered,
  coachLists,
  coachNames,
  coachTags,
  FATIGUE_LEVELS,
  fatigueOf,
  loadText,
  thresholdsText,
  type CoachFilter,
} from '@/lib/work/plans/coachChoice';
import type { CoachCandidate } from '@/lib/work/plans/types';
import type { CoachAdvice } from '@/lib/work/plans/useCoachRecommendation';
import type { PlanForm } from '@/lib/work/plans/usePlanForm';

import { Unfold } from './Unfold';

/**
 * For a coach there is no control at all, so this section cannot alter `coachIds` then. Without a
 * name in the plan, or without a plan, the text stands for the coach in person.
 */
export function CoachSection({ form: { draft, change, setting, advice } }: { form: PlanForm }) {
  const { asCoach, plan, coachName } = setting;
  const chosenText = coachName ? `已选：${coachName}` : '按月课时均衡推荐，仅供参考';
  return (
    <SectionCard
      title="教练/老师 *"
      hint={asCoach ? '教练端不能修改授课教练' : chosenText}
      style={styles.card}
    >
      {asCoach ? (
        <Text style={textStyles.bodyMuted}>{plan?.coachName || '本人'}</Text>
      ) : (
        <CoachChoice
          advice={advice}
          chosen={draft.coachIds}
          nameOf={(id) => coachNames([id], advice.known, plan)}
          onChange={(coachIds) => change({ coachIds })}
        />
      )}
    </SectionCard>
  );
}

interface CoachChoiceProps {
  advice: CoachAdvice;
  /**
   * May hold ids that the recommendation does not list.
   */
  chosen: number[];
  /**
   * Needed for those missing from the recommendation, of whom only the id is at hand.
   */
  nameOf: (id: number) => string;
  onChange: (ids: number[]) => void;
}

function CoachChoice({ advice, chosen, nameOf, onChange }: CoachChoiceProps) {
  const { recommendation, recommending, error, explaining } = advice;
  const [keyword, setKeyword] = useState('');
  const [filter, setFilter] = useState<CoachFilter>('all');
  const [othersOpen, setOthersOpen] = useState(false);
  // Until there is a recommendation both lists are empty, so the code below needs no further
  // check.
  const { leading = [], others = [] } = recommendation
    ? coachLists(recommendation, chosen, keyword, filter)
    : {};
  // They get rows of their own because they would otherwise stay in the draft with no way to take
  // them out. Neither keyword nor filter is applied to them, so they cannot be overlooked.
  const gone = recommendation ? coachesNotOffered(recommendation, chosen) : [];
  const ranking = recommendation?.recommendedIds ?? [];
  const explanation = recommendation?.explanation;

  // A coach with a conflict can be taken out but not added. The conflict may have arisen after the
  // choice, for instance when the time was moved, and the coach must still be removable then.
  function tap({ id, name, conflict }: CoachCandidate) {
    if (!conflict || chosen.includes(id)) onChange(toggleValue(chosen, id));
    else void showAlert('时间冲突', `${name} 在该时段已有课程，请调整时段或选择其他教练`);
  }

  // `indexOf` counts from 0 and gives -1 for an id it does not find. With a ranking of [7, 3],
  // coach 3 gets rank 2 and coach 5 gets 0, which the row takes as not recommended.
  const row = (coach: CoachCandidate) => (
    <CoachRow
      key={coach.id}
      coach={coach}
      rank={ranking.indexOf(coach.id) + 1}
      chosen={chosen.includes(coach.id)}
      onPress={() => tap(coach)}
    />
  );

  // The parts have separate conditions, so an error can stand above a list that is still there.
  // The hint to choose a store and time shows only if nothing is listed, running or failed. A
  // keyword or a filter brings out the others even while they are folded, since a match among them
  // would otherwise go unseen.
  return (
    <>
      {recommendation && <Hint lines={0}>{thresholdsText(recommendation.thresholds)}</Hint>}
      {recommending && (
        <View style={styles.line}>
          <ActivityIndicator size="small" color={colors.primary} />
          <Text style={textStyles.captionMuted}>正在计算教练课时…</Text>
        </View>
      )}
      {!!error && <RetryLine error={`课时推荐暂不可用：${error}`} onRetry={advice.retry} />}
      {recommendation && ranking.length === 0 && (
        <Hint tone="warn">暂无无冲突的候选教练，请调整时段或检查教练的门店授课范围。</Hint>
      )}
      <OptionSearch placeholder="搜索教练 / 老师姓名" value={keyword} onChangeText={setKeyword} />
      <FilterRow>
        {COACH_FILTERS.map(({ key, label }) => (
          <Chip key={key} size="sm" label={label} selected={filter === key} onPress={() => setFilter(key)} />
        ))}
      </FilterRow>
      {!recommendation && !recommending && !error && <Hint>选好门店和上课时间后，这里会列出教练</Hint>}
      {recommendation && gone.length + leading.length + others.length === 0 && (
        <Hint>没有符合条件的教练</Hint>
      )}
      {gone.map((id) => (
        <Pressable
          key={id}
          role="checkbox"
          aria-checked
          onPress={() => onChange(toggleValue(chosen, id))}
          style={[styles.coach, styles.chosen]}
        >
          <View style={styles.line}>
            <CheckMark checked size={20} />
            <Text style={styles.name}>{nameOf(id)}</Text>
          </View>
          <Text style={styles.fact}>已离职或不在本门店授课</Text>
        </Pressable>
      ))}
      {leading.map(row)}
      {others.length > 0 && (
        <Unfold
          label={othersOpen ? '收起' : `查看其他 ${others.length} 位教练`}
          open={othersOpen}
          onChange={setOthersOpen}
        />
      )}
      {(othersOpen || keyword.trim() !== '' || filter !== 'all') && others.map(row)}
      {ranking.length > 0 && (
        <Button
          fullWidth
          size="sm"
          variant="soft"
          icon="sparkles-outline"
          title={explaining ? 'AI 分析中…' : 'AI 分析排课建议'}
          disabled={explaining}
          onPress={advice.explain}
        />
      )}
      {explanation && (
        <View style={styles.explanation}>
          <Text style={textStyles.label}>
            {explanation.source === 'ai' ? 'AI 建议' : '规则建议（AI 暂不可用）'}
          </Text>
          <Text style={styles.explanationText}>{explanation.text}</Text>
        </View>
      )}
    </>
  );
}

interface CoachRowProps {
  coach: CoachCandidate;
  /** From 1; 0 for a coach who is not recommended. */
  rank: number;
  /**
   * Goes by the draft, so a coach with a conflict can be chosen too.
   */
  chosen: boolean;
  onPress: () => void;
}

/**
 * A conflict only dims the row. It must stay open to a press, which either removes the coach or
 * explains why the choice is refused.
 */
function CoachRow({ coach, rank, chosen, onPress }: CoachRowProps) {
  // There is one pill, and a conflict takes it before the level of fatigue, as it is what bars the
  // choice.
  const badge = coach.conflict ? { text: '时间冲突', tint: colors.accent } : FATIGUE_LEVELS[fatigueOf(coach)];
  const tags = coachTags(coach);
  return (
    <Pressable
      role="checkbox"
      aria-checked={chosen}
      onPress={() => onPress()}
      style={[styles.coach, chosen && styles.chosen, coach.conflict && styles.busy]}
    >
      <View style={styles.line}>
        <CheckMark checked={chosen} size={20} />
        <Text style={styles.name}>{rank > 0 ? `推荐第${rank}位 · ${coach.name}` : coach.name}</Text>
        <Pill {...badge} />
      </View>
      {coach.months.map((load) => (
        <Text
          key={load.month}
          style={[styles.fact, load.level !== 'normal' && { color: FATIGUE_LEVELS[load.level].tint }]}
        >
          {loadText(load)}
        </Text>
      ))}
      {!!tags && <Text style={styles.fact}>{tags}</Text>}
    </Pressable>
  );
}

/**
 * `fact` is indented by the size of the tick, 20, plus the gap of `line`, so that its text starts
 * right under the name. Whoever changes the size of the tick has to change it here as well.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  coach: {
    gap: spacing.xs,
    padding: 10,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  chosen: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  busy: { opacity: 0.6 },
  name: { ...textStyles.label, flex: 1 },
  fact: { ...textStyles.captionMuted, marginLeft: 20 + spacing.sm },
  explanation: { gap: spacing.xs, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  explanationText: { ...textStyles.detailMuted, lineHeight: 20 },
});
