/*
 * Lists offers as cards under a fixed line of explanation, with salary, expected start, sending
 * time and any terms. It keeps no state, and a press passes the candidate's id up to the caller.
 */
import { Text, View } from 'react-native';

import { Button, textStyles } from '@/components/ui';
import { blockStyles, HrEmpty, humanDateTime } from '@/components/work/kit';
import type { OfferLedgerEntry } from '@/lib/work/hr/board';
import { CANDIDATE_STAGES, codeText } from '@/lib/work/hr/labels';
import { formatCents } from '@/lib/work/kit/money';

import { CandidateHeading } from './CandidateHeading';

interface OfferLedgerProps {
  /**
   * Cards are keyed by candidateId alone, so a candidate may appear here once at most. Two
   * versions of one offer in this list would give React duplicate keys.
   */
  entries: OfferLedgerEntry[];
  onCandidate: (id: number) => void;
}

export function OfferLedger({ entries, onCandidate }: OfferLedgerProps) {
  // The explanation stays in sight even with no entries, so the empty notice is added below it
  // instead of being returned early. Salaries are held in cents, so 850000 means 8500 a month.
  return (
    <>
      <Text style={blockStyles.muted}>按最新登记版本展示，历史修订保留在候选人详情。</Text>
      {entries.length === 0 && (
        <HrEmpty title="本月暂无 Offer" detail="登记已发送的 Offer 后会显示在这里。" />
      )}
      {entries.map((offer) => (
        <View key={offer.candidateId} role="group" aria-label={offer.name} style={blockStyles.card}>
          <CandidateHeading
            name={offer.name}
            position={offer.position}
            badge={{ text: codeText(CANDIDATE_STAGES, offer.stage), tone: 'blue' }}
          />
          <Text style={blockStyles.muted}>
            <Text style={textStyles.figure}>{formatCents(offer.monthlySalary)}</Text> / 月 · 税前
          </Text>
          <Text style={blockStyles.body}>{`预计入职\u3000${offer.expectedStart}`}</Text>
          <Text style={blockStyles.muted}>发送于 {humanDateTime(offer.sentAt)}</Text>
          {!!offer.terms && <Text style={blockStyles.body}>{offer.terms}</Text>}
          <Button
            title="查看 Offer 与跟进"
            variant="outline"
            size="sm"
            onPress={() => onCandidate(offer.candidateId)}
          />
        </View>
      ))}
    </>
  );
}
