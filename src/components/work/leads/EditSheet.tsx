/*
 * Edits a lead, including a move to another source channel. Only the changed fields are kept in
 * pending, and each render lays them over the lead's current values. Saving first decides what the
 * channel change calls for, then reads the lead anew, corrects the channel if the plan says so,
 * and sends the remaining fields. The correction and the update are separate requests, so the
 * first can succeed and the second fail; a ref keeps the outcome of the correction until a save
 * goes through.
 */
import { useRef } from 'react';
import { View } from 'react-native';

import { Button, Sheet, showAlert, TextField } from '@/components/ui';
import { ChoiceField, Hint, type Pending } from '@/components/work/kit';
import type { Action } from '@/lib/load/useAction';
import * as operationsApi from '@/lib/work/facades/operationsApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { leadsChanged } from '@/lib/work/leads/api';
import { editBody, editFormOf, type EditForm } from '@/lib/work/leads/editForm';
import { CATEGORY_OPTIONS, GENDER_OPTIONS, INTENTION_OPTIONS } from '@/lib/work/leads/labels';
import { statusOptions } from '@/lib/work/leads/rules';
import type { Customer } from '@/lib/work/leads/types';
import type { CustomerLookups } from '@/lib/work/leads/useCustomerLookups';
import {
  channelCascadeDetails,
  customerChannelPlan,
  isLockedChannel,
  type ChannelCascade,
} from '@/lib/work/operations/channelChange';
import { useWorkStore } from '@/lib/workSession/workStore';

import { formStyles } from './formStyles';

interface EditSheetProps {
  lead: Customer;
  /** Reads the lead anew. */
  read: () => Promise<Customer | null>;
  /** Only the edited fields, since the lead itself may still be reloading after the change before. */
  pending: Pending<Partial<EditForm> | null>;
  lookups: CustomerLookups;
  action: Action;
  /** Called once the lead is in another channel, even if the rest of the edit then fails. */
  onCorrected: (channel: number) => void;
}

export function EditSheet({
  lead,
  read,
  pending,
  lookups: { channels, portal },
  action,
  onCorrected,
}: EditSheetProps) {
  const access = useWorkStore((s) => s.access);
  // Which records a correction has moved along. They are reported once the rest of the edit is saved too.
  const untold = useRef<ChannelCascade | null>(null);
  const edits = pending.choice;
  // No choice means nothing is being edited. The return has to stay below the hooks, which must
  // run in the same order on every render.
  if (!edits) return null;

  // Edits win over the lead. If only the remark was edited and the lead reloads with a new
  // intention, the form shows that intention and keeps the typed remark.
  const form = { ...editFormOf(lead), ...edits };
  const change = (fields: Partial<EditForm>) => pending.setChoice({ ...edits, ...fields });
  // A null channel does not count as a move. For a lead in channel 3, picking 7 makes this true
  // and picking 3 again makes it false, which hides the reason field and the warning.
  const movesChannel = form.channel !== null && form.channel !== lead.channel;

  const submitEdit = () => {
    const { channel: next, reason } = form;
    // Planned from the lead as rendered, before any request, so a blocked move ends with its
    // message and nothing is saved.
    const plan = customerChannelPlan({ current: lead.channel, next, channels, access, portal, reason });
    if (plan.kind === 'blocked') return showAlert('不能修改来源渠道', plan.message);
    return action.run({
      async request() {
        // Fields the user did not touch are taken from this fresh copy, so the save does not put
        // older values back. If the read gives null, the rendered lead serves instead; if it
        // throws, nothing has been changed yet.
        const now = (await read()) ?? lead;
        if (plan.kind === 'correct') {
          // Stored before the update below, which may throw. The ref outlives the failed attempt,
          // so a later save can still report these records.
          untold.current = await operationsApi.correctCustomerChannel(lead.id, plan.channel, plan.reason);
          // Called here and not in onDone because the move already stands at this point, whatever
          // becomes of the update.
          onCorrected(plan.channel);
        }
        const body = editBody({ ...editFormOf(now), ...edits }, now, plan);
        // The update's own result comes first. If it is null, the result of a correction is used,
        // from this attempt or from an earlier one whose update failed.
        return (await salesApi.updateCustomer(lead.id, body)) ?? untold.current;
      },
      announces: leadsChanged,
      onError: '保存失败',
      onMade(cascade) {
        // Cleared once a save succeeds, so that the next one does not report the same records
        // again.
        untold.current = null;
        if (cascade) void showAlert('来源渠道已修改', channelCascadeDetails(cascade));
      },
      onDone: pending.close,
    });
  };

  // The reason is asked for only when the channel changes and the lead's present channel is
  // locked. The status options follow the saved lead's type, which this form cannot change.
  return (
    <Sheet
      visible={pending.visible}
      placement="center"
      title="修改客资"
      onClose={pending.close}
      footer={<Button fullWidth title="保存" loading={action.busy} onPress={submitEdit} />}
    >
      <View style={formStyles.fields}>
        <TextField
          label="客户姓名"
          placeholder="填写客户姓名"
          maxLength={50}
          value={form.name}
          onChangeText={(name) => change({ name })}
        />
        <ChoiceField
          label="性别"
          options={GENDER_OPTIONS}
          value={form.gender}
          onChange={(gender) => change({ gender })}
        />
        <ChoiceField
          label="客资状态"
          options={statusOptions(lead.leadType)}
          value={form.followStatus}
          onChange={(followStatus) => change({ followStatus })}
        />
        <ChoiceField
          label="意向"
          options={INTENTION_OPTIONS}
          value={form.intention}
          onChange={(intention) => change({ intention })}
        />
        <ChoiceField
          label="类别"
          options={CATEGORY_OPTIONS}
          value={form.category}
          onChange={(category) => change({ category })}
        />
        <ChoiceField
          label="来源渠道"
          options={channels.map(({ id, name, locked }) => ({
            value: id,
            label: locked ? `${name}（锁定）` : name,
          }))}
          value={form.channel}
          onChange={(channel) => change({ channel })}
        />
        {movesChannel && isLockedChannel(channels, lead.channel) && (
          <TextField
            label="纠错原因（原渠道已锁定，必填）"
            placeholder="例如：实际是小红书来的客户"
            maxLength={500}
            value={form.reason}
            onChangeText={(reason) => change({ reason })}
          />
        )}
        {movesChannel && (
          <Hint lines={0}>
            改渠道后，这位客户名下跟着原渠道的会员卡、体验记录会一起改到新渠道；购卡月份工资已确认的卡不会改。
          </Hint>
        )}
        <TextField
          multiline
          label="备注"
          placeholder="备注"
          value={form.remark}
          onChangeText={(remark) => change({ remark })}
        />
        <Hint lines={0}>已成单由付费办卡自动标记；不再跟进请在「跟进」里选「不跟进」。</Hint>
      </View>
    </Sheet>
  );
}
