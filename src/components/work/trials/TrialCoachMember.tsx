import { StyleSheet, Text, View } from 'react-native';

import { ErrorLine, spacing, TextField, textStyles } from '@/components/ui';
import { Hint, PickRowLabel } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import * as coachApi from '@/lib/work/facades/coachApi';
import { memberLabel } from '@/lib/work/members/memberSearch';
import { coachTrialPhoneError } from '@/lib/work/trials/bookRules';
import type { CoachEntry } from '@/lib/work/trials/useBookForm';

interface TrialCoachMemberProps {
  scheduleId?: number;
  value: CoachEntry;
  onChange: (entry: CoachEntry) => void;
  disabled?: boolean;
}

/** Coaches may not browse the members. They type a whole phone number, which finds a member or adds a new one. */
export function TrialCoachMember({ scheduleId, value, onChange, disabled }: TrialCoachMemberProps) {
  const { phone, name, member } = value;
  const isComplete = !coachTrialPhoneError(phone);
  const { loading, error } = useLoad(
    () => coachApi.trialMemberOptions(scheduleId ?? 0, phone),
    [scheduleId, phone],
    {
      enabled: !!scheduleId && isComplete,
      reloadOnFocus: false,
      fallbackError: '会员查询失败，请重试',
      onLoaded: ([found = null]) => onChange({ ...value, member: found }),
    },
  );

  function type(typed: string) {
    // The same number is not looked up again, so what was found for it is kept.
    if (typed !== phone) onChange({ phone: typed, name });
  }

  return (
    <View style={styles.block}>
      <PickRowLabel text="选择会员" required />
      <TextField
        phone
        aria-label="会员手机号"
        placeholder="输入会员完整的 11 位手机号"
        editable={!disabled}
        value={phone}
        onChangeText={type}
      />
      {loading && <Hint>正在查找会员…</Hint>}
      <ErrorLine text={error} />
      {member && <Text style={textStyles.label}>{`已有会员：${memberLabel(member)}`}</Text>}
      {member === null && (
        <>
          <Hint>这个手机号还不是会员，填个称呼，预约时会一起建档。</Hint>
          <TextField
            aria-label="学员姓名"
            placeholder="请输入学员姓名"
            maxLength={50}
            editable={!disabled}
            value={name}
            onChangeText={(typed) => onChange({ ...value, name: typed })}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm, paddingVertical: spacing.sm },
});
