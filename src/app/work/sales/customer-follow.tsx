/*
 * Records one follow-up on a lead, or gives the lead up to the public pool. The form shown is
 * computed on each render: defaults from the loaded lead, overlaid with what the user has changed.
 * On submit the form is validated first, then the lead is read again inside the request, so
 * untouched fields go out with current values rather than those of a cached copy. A successful
 * save announces leadsChanged, which the customer list and the detail screen listen to, and the
 * screen then goes back.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Button, Card, Chip, colors, RetryLine, showAlert, textStyles } from '@/components/ui';
import { ChoiceField, CustomerDateField, FilterRow, Hint, useToday, WorkScreen } from '@/components/work/kit';
import { ContentField } from '@/components/work/leads/ContentField';
import { formStyles } from '@/components/work/leads/formStyles';
import { useAction } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import * as salesApi from '@/lib/work/facades/salesApi';
import { leadsChanged } from '@/lib/work/leads/api';
import { NEXT_FOLLOW_QUICK, quickFollowDate } from '@/lib/work/leads/dates';
import {
  followBody,
  followFormDefaults,
  NO_FOLLOW_CONFIRM,
  validateFollow,
  type FollowForm,
} from '@/lib/work/leads/followForm';
import {
  CATEGORY_OPTIONS,
  FOLLOW_TYPE_OPTIONS,
  INTENTION_OPTIONS,
  LEAD_NOT_FOUND,
} from '@/lib/work/leads/labels';
import { useCustomer } from '@/lib/work/leads/useCustomer';

export default function CustomerFollowScreen() {
  const { id, read, query, lead, notFound } = useCustomer();
  // Only the user's changes are held, so that a cached lead can be replaced by the fresh one.
  const [changed, setChanged] = useState<Partial<FollowForm>>({});
  // The same day feeds the form defaults and the quick chips; a chip is marked by comparing date
  // strings, so both must count from one today.
  const today = useToday();
  const form = { ...followFormDefaults(lead, today), ...changed };
  const action = useAction();

  // Merges into the changes of the current render, so a second call in the same handler would
  // overwrite the first. Fields that belong together go into one call, as followOn does.
  const change = (fields: Partial<FollowForm>) => setChanged({ ...changed, ...fields });
  // Picking a date also takes back 不跟进. The reverse keeps the date: the 不跟进 chip sets only
  // noFollow, and nextDate stays in the form.
  const followOn = (nextDate: string) => change({ nextDate, noFollow: false });

  function submit() {
    // Checks the form as displayed, before any confirmation or request; a fault ends the submit
    // with an alert.
    const fault = validateFollow(form);
    if (fault) return showAlert(fault);
    return action.run({
      confirm: form.noFollow ? { ...NO_FOLLOW_CONFIRM, destructive: true } : undefined,
      async request() {
        // When the new read gives nothing, the lead already on screen supplies the defaults.
        const { category, intention, nextDate } = followFormDefaults((await read()) ?? lead, today);
        // The new defaults may have no date; the displayed one, which passed validation, then
        // stands in.
        const now = { category, intention, nextDate: nextDate || form.nextDate };
        // Later spreads win: form, then the newly read values, then the user's own changes. If the
        // cached category was A and is now B, an untouched field sends B, while a user who picked
        // C sends C.
        return salesApi.addFollow(id, followBody({ ...form, ...now, ...changed }));
      },
      announces: leadsChanged,
      onError: '保存失败',
      onMade: () => void showAlert('操作成功', form.noFollow ? '客资已退回公海' : ''),
      onDone: () => goBackOr('/work/sales/customers'),
    });
  }

  // The fields are drawn even before a lead arrives, but the confirm button stays disabled until
  // then.
  return (
    <WorkScreen
      title="跟进"
      subtitle={lead ? lead.name || '未留姓名' : undefined}
      footer={<Button fullWidth title="确定" disabled={!lead} loading={action.busy} onPress={submit} />}
    >
      {!!query.error && <RetryLine error={query.error} onRetry={query.reload} />}
      {notFound && <Hint tone="warn">{LEAD_NOT_FOUND}</Hint>}
      <Card padded style={formStyles.fields}>
        <ContentField value={form.content} onChange={(content) => change({ content })} />
        <ChoiceField
          required
          label="客资类别"
          options={CATEGORY_OPTIONS}
          value={form.category}
          onChange={(category) => change({ category })}
        />
        <ChoiceField
          required
          label="意向度"
          options={INTENTION_OPTIONS}
          value={form.intention}
          onChange={(intention) => change({ intention })}
        />
        {form.noFollow ? (
          <Text style={styles.notice}>
            预计跟进时间：<Text style={styles.dropped}>不跟进（客资退回公海）</Text>
          </Text>
        ) : (
          <CustomerDateField
            required
            label="下次跟进时间"
            title="下次跟进时间"
            placeholder="请选择下次跟进时间"
            value={form.nextDate}
            onChange={followOn}
          />
        )}
        <FilterRow>
          {NEXT_FOLLOW_QUICK.map(({ label, days }) => {
            const day = quickFollowDate(days, today);
            return (
              <Chip
                key={days}
                size="sm"
                label={label}
                selected={!form.noFollow && form.nextDate === day}
                onPress={() => followOn(day)}
              />
            );
          })}
          <Chip
            size="sm"
            label="不跟进"
            selected={form.noFollow}
            onPress={() => change({ noFollow: true })}
          />
        </FilterRow>
        <ChoiceField
          label="跟进方式"
          options={FOLLOW_TYPE_OPTIONS}
          value={form.followType}
          onChange={(followType) => change({ followType })}
        />
      </Card>
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  // As high as the date field that it replaces, so that the chips below stay under the finger.
  notice: { ...textStyles.detailMuted, lineHeight: 42 },
  dropped: { color: colors.accent },
});
