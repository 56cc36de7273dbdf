/*
 * Sums up one finance document in a panel and leaves opening it to the caller through `onOpen`.
 */
import { Text } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrPanel, humanDateTime } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { financeKindLabel, financeStatusBadge } from '@/lib/work/documents/labels';
import { financeCurrentLine, financeRowFacts } from '@/lib/work/documents/texts';
import type { FinanceDocument } from '@/lib/work/documents/types';
import { formatCents } from '@/lib/work/kit/money';

import { documentStyles } from './documentStyles';
import { StateBadge } from './StateBadge';

export function DocumentCard({ document, onOpen }: { document: FinanceDocument; onOpen: () => void }) {
  const { title, kind, status, applicantName, createdAt, amount, payee } = document;
  // May be empty, in which case its line is left out below.
  const current = financeCurrentLine(document);
  // The amount is hidden by kind and not by value: a `seal` document shows none, while another
  // kind with an amount of 0 still prints it. The button's spoken label includes the title, so
  // that the same button on several cards can be told apart.
  return (
    <HrPanel
      title={title}
      subtitle={joined([financeKindLabel(kind), applicantName || '员工', humanDateTime(createdAt)])}
      action={<StateBadge {...financeStatusBadge(status)} />}
    >
      {kind !== 'seal' && <Text style={documentStyles.amount}>{formatCents(amount)}</Text>}
      {!!payee && <Text style={blockStyles.body}>{payee}</Text>}
      {!!current && <Text style={blockStyles.muted}>{current}</Text>}
      <Text style={blockStyles.muted}>{financeRowFacts(document)}</Text>
      <Button
        size="sm"
        variant="outline"
        title="详情与办理"
        accessibilityLabel={`详情与办理：${title}`}
        onPress={onOpen}
      />
    </HrPanel>
  );
}
