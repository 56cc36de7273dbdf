/*
 * Opens the recruitment board from a chip, as a sheet with interviews, offers and a channel report
 * for one month. The month gives the date range shared by three queries, and the tab picks which
 * result is shown. Choosing a candidate closes the sheet before the owner is called. Offers and
 * channel figures can also be exported as text and shared, given the permission.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { HrFeedback, HrMonth, HrTabs, LinkChip, useMonth, useWorkflowAction } from '@/components/work/kit';
import { isBoardMonth, monthRange } from '@/lib/work/hr/board';
import { boardApi } from '@/lib/work/hr/recordsApi';
import { mayExportBoard } from '@/lib/work/hr/rules';
import { shareText } from '@/lib/work/hr/shareText';
import { useAfterSheet } from '@/lib/work/kit/useAfterSheet';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { sheetStyles } from '../sheetStyles';
import { ChannelReport } from './ChannelReport';
import { InterviewAgenda } from './InterviewAgenda';
import { OfferLedger } from './OfferLedger';

interface HrRecruitmentBoardProps {
  /** A new value reloads the board. */
  version: number;
  onCandidate: (id: number) => void;
}

const TABS = [
  { value: 'agenda', label: '面试日程' },
  { value: 'offers', label: 'Offer 台账' },
  { value: 'report', label: '渠道分析' },
] as const;

export function HrRecruitmentBoard({ version, onCandidate }: HrRecruitmentBoardProps) {
  const mayExport = useWorkStore((s) => mayExportBoard(s.access));
  const [open, setOpen] = useState(false);
  const [tab, setTab] = useState<(typeof TABS)[number]['value']>('agenda');
  const [month, setMonth] = useMonth();
  // Exporting changes nothing on the board, so the success callback has nothing to do.
  const exporting = useWorkflowAction([open, tab, month], () => {}, { saved: '', fallback: '导出失败' });
  const afterSheet = useAfterSheet();

  const valid = isBoardMonth(month);
  const days = monthRange(month);
  // Nothing is read until the sheet is open and the month is valid. The three queries share these
  // options, so they load together on opening and not one by one as the tabs are visited.
  const whenOpen = { enabled: open && valid, cached: true, reloadKey: version };
  const agenda = useWorkQuery(boardApi.interviews, [days], whenOpen);
  const offers = useWorkQuery(boardApi.offers, [days], whenOpen);
  const report = useWorkQuery(boardApi.report, [days], whenOpen);
  // Only the loading state and error of the current tab reach the screen: a failed report stays
  // unseen on the agenda tab until its own tab is chosen. The refresh button still reloads all
  // three, though its spinner follows this one.
  const shown = { agenda, offers, report }[tab];

  // Closes the sheet first and leaves the call to afterSheet, so that whatever the owner opens for
  // the candidate does not meet a sheet that is still up.
  function showCandidate(id: number) {
    setOpen(false);
    afterSheet.run(() => onCandidate(id));
  }

  // Any tab other than offers maps to the channel export. That suits the report tab, and the
  // agenda never gets here because its export button is not drawn.
  async function share() {
    const [kind, title] =
      tab === 'offers' ? (['offers', 'Offer 台账'] as const) : (['channels', '渠道分析'] as const);
    // The text is fetched before the sharing starts, so a failed export rejects here and is
    // handled by the exporting action without anything being shared.
    await shareText(title, await boardApi.exportText(monthRange(month), kind));
  }

  return (
    <>
      <LinkChip icon="calendar-outline" label="招聘工作台" onPress={() => setOpen(true)} />
      <Sheet
        visible={open}
        placement="center"
        maxHeightRatio={0.92}
        title="招聘工作台"
        onClose={() => setOpen(false)}
      >
        <View style={sheetStyles.stack}>
          <HrMonth value={month} onChange={setMonth} />
          <HrTabs value={tab} options={TABS} onChange={setTab} />
          <HrFeedback loading={shown.loading} error={shown.error} />
          {tab === 'agenda' && agenda.data && (
            <InterviewAgenda entries={agenda.data} onCandidate={showCandidate} />
          )}
          {tab === 'offers' && offers.data && (
            <OfferLedger entries={offers.data} onCandidate={showCandidate} />
          )}
          {tab === 'report' && report.data && <ChannelReport report={report.data} />}
          <View style={sheetStyles.pair}>
            <Button
              title="刷新"
              icon="refresh"
              variant="ghost"
              size="sm"
              loading={shown.refreshing}
              onPress={() => [agenda, offers, report].forEach((load) => load.refresh())}
            />
            {mayExport && tab !== 'agenda' && (
              <Button
                title={exporting.busy ? '正在导出…' : '导出并分享'}
                icon="share-social-outline"
                variant="outline"
                size="sm"
                disabled={exporting.busy || !valid}
                onPress={() => exporting.run(share)}
              />
            )}
          </View>
          {exporting.feedback}
        </View>
      </Sheet>
    </>
  );
}
