/*
 * Shows one call record with its details, recordings and AI analysis. The route id selects the
 * record, and rows prepared by callDetailRows are drawn as plain text, players or a phone control
 * depending on their key. The footer button requests a transcription and analysis, then reloads
 * the record so the page picks up what the server now holds.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';
import { CallAiAnalysis } from '@/components/work/calls/CallAiAnalysis';
import { CallPhone } from '@/components/work/calls/CallPhone';
import { CallRecording } from '@/components/work/calls/CallRecording';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  DetailRow,
  FinanceHeadCard,
  FinanceSection,
  KV,
  MissingRecord,
  QueryState,
  WorkScreen,
} from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useScreenParams } from '@/lib/navigation/pane';
import { text } from '@/lib/read/fields';
import { routeId } from '@/lib/read/ids';
import { callDetailRows, callRecordings, canAnalyzeCall } from '@/lib/work/calls/records';
import { useCallRight } from '@/lib/work/calls/rights';
import type { CallRecord } from '@/lib/work/calls/types';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '呼叫记录详情';
const NO_CALL = { icon: 'call-outline', title: '呼叫记录不存在' } as const;

/**
 * The key remounts the detail for each record, so the busy state of one call's analysis does not
 * show on another.
 */
export default function CallRecordDetailScreen() {
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>
      {id ? <Detail key={id} id={id} /> : <MissingRecord title={TITLE} empty={NO_CALL} />}
    </RightsScope>
  );
}

function Detail({ id }: { id: number }) {
  const query = useWorkQuery(cccApi.callRecord, [id], { cached: true });
  const call = query.data;
  // The button needs the right, a loaded record and a record that can be analysed. The hook stands
  // first so that it runs on every render; behind the && it would be skipped while the record
  // loads and break the order of hooks.
  const canAnalyze = useCallRight('editRecord') && !!call && canAnalyzeCall(call);
  const { busy, run } = useAction();

  const analyze = () =>
    run({
      // The second argument says whether the record already has an analysis, the same condition
      // that changes the button's title from a first run to a repeat.
      request: () => cccApi.transcribeCall(id, !!call?.ai),
      onError: '分析失败',
      reload: query.reload,
    });

  return (
    <WorkScreen
      title={TITLE}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      footer={
        canAnalyze && (
          <Button
            title={call.ai ? '重新分析' : '录音转写 + AI 分析'}
            variant="outline"
            fullWidth
            loading={busy}
            onPress={analyze}
          />
        )
      }
    >
      <QueryState query={query} />
      {call && (
        <>
          <FinanceHeadCard text={`ID:${call.id}`}>
            <Text style={textStyles.captionMuted}>门店：{text(call.stadiumName)}</Text>
          </FinanceHeadCard>
          <FinanceSection>
            {callDetailRows(call).map(({ key, label, value }) => {
              // The recording row is drawn from the whole call, not from its prepared value,
              // because one call can have several recordings.
              if (key === 'recording') return <Recordings key={key} label={label} call={call} />;
              // Only a member phone that has a value gets past this line. An empty phone is drawn
              // as a plain row, so CallPhone is never given an empty number.
              if (key !== 'memberPhone' || !value) return <KV key={key} k={label} v={value} />;
              return (
                <DetailRow key={key} label={label}>
                  <CallPhone phone={value} memberId={call.memberId} />
                </DetailRow>
              );
            })}
          </FinanceSection>
          <FinanceSection title="AI 分析">
            <CallAiAnalysis ai={call.ai} canAnalyze={canAnalyze} />
          </FinanceSection>
        </>
      )}
    </WorkScreen>
  );
}

/**
 * Without recordings the duration decides the text: a call of 35 seconds says the recording is not
 * ready yet, while a call of 0 seconds leaves the value blank. Otherwise each recording gets its
 * own player, keyed by its label, so the labels within one call must differ.
 */
function Recordings({ label, call }: { label: string; call: CallRecord }) {
  const recordings = callRecordings(call);
  if (recordings.length === 0) return <KV k={label} v={call.duration ? '录音还没生成' : ''} />;
  return (
    <DetailRow label={label}>
      <View style={styles.players}>
        {recordings.map((recording) => (
          <CallRecording key={recording.label} {...recording} />
        ))}
      </View>
    </DetailRow>
  );
}

const styles = StyleSheet.create({
  players: { alignItems: 'flex-end', gap: spacing.sm },
});
