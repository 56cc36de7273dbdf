import { StyleSheet, Text, View } from 'react-native';

import { AILocationHeader } from '@/components/match/AILocationHeader';
import { AIMatchFlow } from '@/components/match/AIMatchFlow';
import { AITimeRange } from '@/components/match/AITimeRange';
import { CoachCard } from '@/components/match/CoachCard';
import {
  AIChoiceChips,
  AIDateStrip,
  AIFormHead,
  AIHintPill,
  AIMatchPanel,
  AIMultiChoiceChips,
} from '@/components/match/formFields';
import { PlaceField } from '@/components/match/PlaceField';
import { AppHeader, colors, Icon, radius, showAlert, spacing, TextField, textStyles } from '@/components/ui';
import { createCoachMatch, searchCoaches } from '@/lib/coach/api';
import { useArea } from '@/lib/location/store';
import {
  COACH_AGE_OPTIONS,
  COACH_BUDGET_OPTIONS,
  COACH_GENDER_OPTIONS,
  COACH_HEIGHT_OPTIONS,
  coachMatchBody,
  coachMatchSummary,
  coachWishes,
  NEW_COACH_FORM,
  NTRP_OPTIONS,
  RADIUS_KM_OPTIONS,
  TEACHING_STYLE_TAGS,
  TECHNIQUE_TAGS,
  validateCoachMatch,
} from '@/lib/match/coachForm';
import { searchAreaOf } from '@/lib/match/place';
import { useChoices } from '@/lib/match/useChoices';
import { useMatchTime } from '@/lib/match/useMatchTime';
import { useAuthStore } from '@/lib/session/authStore';

export default function CoachMatchScreen() {
  const own = useArea();
  const time = useMatchTime([18, 20]);
  const { form, one, many } = useChoices(NEW_COACH_FORM);
  const wishes = coachWishes(form);

  function startCoachMatch() {
    const fault = validateCoachMatch(form);
    if (fault) {
      void showAlert('提示', fault);
      return false;
    }
    // The results do not depend on these saved wishes, so nothing waits for the request, and a failure is not shown.
    if (useAuthStore.getState().isLoggedIn()) {
      createCoachMatch(coachMatchBody(form, { ...time.query, ...time.hours }, own.cityCode)).catch(() => {});
    }
    return true;
  }

  return (
    <AIMatchFlow
      header={<AppHeader title="AI 智能匹配教练" back />}
      form={
        <>
          <AIFormHead>
            <AILocationHeader note="按当前定位找教练，可点上方切换" />
          </AIFormHead>
          <View style={styles.intro}>
            <Icon name="sparkles" size={18} color={colors.primary} />
            <Text style={styles.introText}>
              告诉 AI 上课场地、时间和对教练的要求，帮你匹配能到达该场地的教练。
            </Text>
          </View>
          <Text style={styles.title}>上课场地（必填）</Text>
          <PlaceField
            required
            place={form.place}
            placeholder="搜索选择把教练约到哪个球场"
            onChange={one('place').onChange}
          />
          <AIMatchPanel>
            <AIDateStrip label="日期" {...time.days} />
            <AITimeRange label="时段" {...time.hours} />
          </AIMatchPanel>
          <AIMatchPanel>
            <AIChoiceChips
              label="教练上门范围（距该场地）"
              options={RADIUS_KM_OPTIONS}
              {...one('radiusKm')}
            />
            <AIChoiceChips label="水平要求（NTRP）" options={NTRP_OPTIONS} {...one('ntrp')} />
            <AIChoiceChips label="课时预算" options={COACH_BUDGET_OPTIONS} {...one('budget')} />
            <AIChoiceChips label="教练性别" options={COACH_GENDER_OPTIONS} {...one('gender')} />
            <AIChoiceChips label="教练年龄" options={COACH_AGE_OPTIONS} {...one('age')} />
            <AIChoiceChips label="教练身高" options={COACH_HEIGHT_OPTIONS} {...one('height')} />
            <AIMultiChoiceChips label="训练重点（可多选）" options={TECHNIQUE_TAGS} {...many('focus')} />
            <AIMultiChoiceChips
              label="教学风格（可多选）"
              options={TEACHING_STYLE_TAGS}
              {...many('styles')}
            />
            <TextField
              multiline
              label="留言（选填）"
              placeholder="补充你的需求，比如想练发球、零基础入门…"
              maxLength={300}
              value={form.message}
              onChangeText={one('message').onChange}
              style={textStyles.body}
            />
          </AIMatchPanel>
        </>
      }
      onStart={startCoachMatch}
      matchingLabel="AI 正在为你匹配教练"
      summary={<AIHintPill text={coachMatchSummary(form)} />}
      conditionKey={JSON.stringify([form.place, form.radiusKm, wishes])}
      fetcher={(page) => searchCoaches({ ...searchAreaOf(form.place, own), ...wishes, page })}
      keyExtractor={(coach) => String(coach.coachId)}
      renderItem={(coach) => <CoachCard c={coach} />}
      emptyTitle="暂无匹配教练"
      emptyText="放宽水平、预算或范围再试试"
    />
  );
}

const styles = StyleSheet.create({
  intro: {
    flexDirection: 'row',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.primarySoft,
  },
  introText: { ...textStyles.detail, flex: 1, lineHeight: 19 },
  title: { ...textStyles.label, marginBottom: -spacing.xs },
});
