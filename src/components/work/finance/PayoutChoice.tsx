/*
 * Lets the user choose between a refund by the original route and an offline one, editing a draft
 * that the caller owns. The offline choice reveals a channel pick and the caller's own date field.
 */
import type { ReactNode } from 'react';

import { ChoiceField } from '@/components/work/kit';
import { OFFLINE_REFUND_CHANNELS, type PayoutDraft } from '@/lib/work/finance/refundDecision';

interface PayoutChoiceProps {
  draft: PayoutDraft;
  onChange: (draft: PayoutDraft) => void;
  offlineLabel: string;
  /** The field for the day of an offline refund. */
  children: ReactNode;
}

/**
 * The channel's text is both its stored value and its label, so rewording one changes what the
 * draft holds.
 */
const CHANNELS = OFFLINE_REFUND_CHANNELS.map((value) => ({ value, label: value }));

/**
 * Switching to the original route changes `offline` alone. The channel stays in the draft, so it
 * is still selected after switching back, and readers of the draft must check `offline` first.
 */
export function PayoutChoice({ draft, onChange, offlineLabel, children }: PayoutChoiceProps) {
  return (
    <>
      <ChoiceField
        label="退款方式"
        options={[
          { value: 'original', label: '原路退回' },
          { value: 'offline', label: offlineLabel },
        ]}
        value={draft.offline ? 'offline' : 'original'}
        onChange={(method) => onChange({ ...draft, offline: method === 'offline' })}
      />
      {draft.offline && (
        <>
          <ChoiceField
            label="退款渠道"
            options={CHANNELS}
            value={draft.channel}
            onChange={(channel) => onChange({ ...draft, channel })}
          />
          {children}
        </>
      )}
    </>
  );
}
