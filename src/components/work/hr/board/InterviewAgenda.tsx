/*
 * Draws a card for each agenda entry in the order given, or a notice when the list is empty. It
 * keeps no state. A press on a card's button hands the candidate's id to the caller, which decides
 * what opens.
 */
import { Text, View } from 'react-native';

import { Button, textStyles } from '@/components/ui';
import { blockStyles, HrEmpty, humanDateTime } from '@/components/work/kit';
import { attendanceBadge, interviewOutcome, type InterviewAgendaEntry } from '@/lib/work/hr/board';

import { CandidateHeading } from './CandidateHeading';

interface InterviewAgendaProps {
  entries: InterviewAgendaEntry[];
  onCandidate: (id: number) => void;
}

export function InterviewAgenda({ entries, onCandidate }: InterviewAgendaProps) {
  if (entries.length === 0) {
    return <HrEmpty title="本月暂无面试安排" detail="在候选人详情登记面试，即可在这里查看。" />;
  }
  // The same candidate can appear more than once, so the key joins the candidate id with the event
  // index: candidate 7 with event 2 gives "7:2".
  return entries.map((entry) => {
    // An empty outcome draws no line at all: the !! below turns it into false.
    const outcome = interviewOutcome(entry);
    return (
      <View
        key={`${entry.candidateId}:${entry.eventIndex}`}
        role="group"
        aria-label={entry.name}
        style={blockStyles.card}
      >
        <Text style={textStyles.labelBold}>{humanDateTime(entry.scheduledAt)}</Text>
        <CandidateHeading name={entry.name} position={entry.position} badge={attendanceBadge(entry)} />
        {!!outcome && <Text style={blockStyles.body}>{outcome}</Text>}
        <Button
          title="查看候选人"
          variant="outline"
          size="sm"
          onPress={() => onCandidate(entry.candidateId)}
        />
      </View>
    );
  });
}
