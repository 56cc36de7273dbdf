/*
 * Settles one referral reward: an amount, a written reason and a button for each action on offer.
 * The `actions` prop decides both the buttons and whether the amount can be edited. A press goes
 * through `useWorkflowAction`, which supplies the busy state and the feedback shown under the
 * buttons.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, HrField, useWorkflowAction } from '@/components/work/kit';
import { rewardApi } from '@/lib/work/hr/referrals/referralApi';
import {
  REWARD_ACTION_TEXT,
  rewardBody,
  typedReward,
  type RewardAction,
} from '@/lib/work/hr/referrals/rewards';
import type { ReferralReward } from '@/lib/work/hr/referrals/types';

import { sheetStyles } from '../sheetStyles';

interface RewardSheetProps {
  reward: ReferralReward;
  actions: readonly RewardAction[];
  onClose: () => void;
  onSaved: () => unknown;
}

export function RewardSheet({ reward, actions, onClose, onSaved }: RewardSheetProps) {
  // Read from the reward on the first render only. Showing another reward needs a fresh mount, or
  // the earlier amount stays in the field.
  const [amount, setAmount] = useState(typedReward(reward));
  // Required for every action: the buttons stay disabled while it is blank, and a note of spaces
  // alone counts as blank.
  const [note, setNote] = useState('');
  const saving = useWorkflowAction([amount, note], onSaved);

  // The amount is passed for every action. Without "approve" its field is hidden, so it is still
  // the starting value from `typedReward`.
  const decide = (action: RewardAction) =>
    saving.run(() => rewardApi.decide(reward.id, rewardBody(action, amount, note)), onClose);

  return (
    <Sheet visible placement="center" title="奖励核定" sending={saving.sending} onClose={onClose}>
      <View style={sheetStyles.stack}>
        <Text style={blockStyles.muted}>
          核定不会自动计入工资或发起转账。支付登记须填写实际流水与凭证说明。
        </Text>
        {actions.includes('approve') && (
          <HrField label="奖励金额（元）" keyboardType="decimal-pad" value={amount} onChange={setAmount} />
        )}
        <HrField
          multiline
          label="依据 / 实际流水及凭证说明"
          placeholder="必填，写好后才能操作"
          value={note}
          onChange={setNote}
        />
        <View style={sheetStyles.pair}>
          {actions.map((action) => (
            <Button
              key={action}
              title={REWARD_ACTION_TEXT[action]}
              variant={action === 'reject' ? 'outline' : 'primary'}
              disabled={saving.busy || !note.trim()}
              style={sheetStyles.fill}
              onPress={() => decide(action)}
            />
          ))}
        </View>
        {saving.feedback}
      </View>
    </Sheet>
  );
}
