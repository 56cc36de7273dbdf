import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { createStore, useStore } from 'zustand';

import { alertError, BottomBar, Button, colors, showAlert, textStyles } from '@/components/ui';
import type { CourtDay, CourtDraft } from '@/lib/booking/courtDay';
import { limitFault, orderedPicks, totalOf, type Selection, type SlotPick } from '@/lib/booking/selection';
import { orderCourts } from '@/lib/booking/orderCourts';
import type { BookedVenue } from '@/lib/booking/services';
import { useOpened } from '@/lib/dialog/useOpened';
import { formatCents } from '@/lib/format/money';
import { isLoginError } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { requireAuth } from '@/lib/session/authStore';

import { ConfirmSheet } from './ConfirmSheet';

interface Props {
  venue: BookedVenue;
  courtDay: CourtDay | null;
  /** Shows nothing, but keeps the member's agreement and finishes a booking that is under way. */
  hidden: boolean;
  /** The member is back at the grid after a failed booking, so its cells are out of date. */
  onOutdated: () => void;
}

const NO_SELECTION = createStore<Selection>(() => ({}));

/** The way from the chosen cells to their payment: the bottom bar and the sheet that it opens. */
export function CourtCheckout({ venue, courtDay, hidden, onOutdated }: Props) {
  // The draft outlives `confirming`, so that the sheet keeps its content while it fades.
  const [draft, setDraft] = useState<CourtDraft | null>(null);
  const [confirming, setConfirming] = useOpened(false);
  const failed = useRef(false);
  const action = useAction();
  const nav = usePaneNav();

  function goOn(picks: SlotPick[]) {
    if (!courtDay) return;
    const fault = limitFault(courtDay.grid, picks.length);
    if (fault) return showAlert('提示', fault);
    setDraft({ day: courtDay.day, grid: courtDay.grid, picks });
    setConfirming(true);
  }

  function backToGrid() {
    setConfirming(false);
    if (failed.current) onOutdated();
    failed.current = false;
  }

  function reportFailure(error: unknown) {
    failed.current = true;
    if (isLoginError(error)) return alertError('下单失败', error);
    void showAlert('下单失败', errorText(error, '该时段可能已被预订，请重选'), [
      { text: '确定', style: 'cancel' },
      { text: '重选时段', onPress: backToGrid },
    ]);
  }

  function book() {
    if (!draft || !requireAuth()) return;
    void action.run({
      request: () => orderCourts(venue.id, draft),
      announces: ordersChanged,
      onDone(orderId) {
        setConfirming(false);
        nav.replace(`/payment?orderId=${orderId}`);
      },
      isUnpaid: () => true,
      onError: reportFailure,
      onUnconfirmed: () => setConfirming(false),
    });
  }

  return (
    <>
      {!hidden && (
        <BottomBar row style={styles.bar}>
          <SelectionSummary
            selection={courtDay?.selection ?? NO_SELECTION}
            missed={courtDay?.missed}
            onNext={goOn}
          />
        </BottomBar>
      )}
      {draft && (
        <ConfirmSheet
          visible={confirming}
          venueName={venue.name}
          draft={draft}
          booking={action.busy}
          onBook={book}
          onClose={backToGrid}
        />
      )}
    </>
  );
}

interface SummaryProps {
  selection: CourtDay['selection'];
  missed?: string;
  onNext: (picks: SlotPick[]) => void;
}

function SelectionSummary({ selection, missed, onNext }: SummaryProps) {
  const picks = orderedPicks(useStore(selection));
  const invitation = missed ? `${missed}，请另选场地或时段` : '请选择时段';
  const next = () => onNext(orderedPicks(selection.getState()));
  return (
    <>
      <View aria-live="polite" style={styles.summary}>
        {picks.length > 0 && <Text style={styles.total}>{formatCents(totalOf(picks))}</Text>}
        <Text style={picks.length > 0 ? styles.count : textStyles.bodyFaint}>
          {picks.length > 0 ? `已选 ${picks.length} 个时段` : invitation}
        </Text>
      </View>
      <Button title="下一步" disabled={picks.length === 0} onPress={next} style={styles.next} />
    </>
  );
}

const styles = StyleSheet.create({
  // On a zoomed page the button gets a line of its own.
  bar: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  summary: { flex: 1, minWidth: 92 },
  total: { ...textStyles.figure, lineHeight: 26, color: colors.accent },
  count: { ...textStyles.captionMuted, lineHeight: 16 },
  next: { minWidth: 132 },
});
