import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { createStore, useStore } from 'zustand';

import { alertError, BottomBar, Button, colors, font, showAlert } from '@/components/ui';
import { bookSpace } from '@/lib/booking/api';
import type { CourtDay } from '@/lib/booking/courtDay';
import {
  bookingList,
  latestCancelTime,
  limitFault,
  orderedPicks,
  totalOf,
  type Selection,
  type SlotPick,
} from '@/lib/booking/selection';
import type { BookedVenue } from '@/lib/booking/services';
import { formatCents } from '@/lib/format/money';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { requireAuth } from '@/lib/session/authStore';

import { ConfirmSheet } from './ConfirmSheet';

interface Props {
  venue: BookedVenue;
  courtDay: CourtDay | null;
  /** Hidden, it still remembers the agreement and sees a booking through. */
  hidden: boolean;
}

const NO_SELECTION = createStore<Selection>(() => ({}));

async function placeOrder(stadiumId: number, { day, grid }: CourtDay, picks: SlotPick[]): Promise<number> {
  const options = { latestCancelTime: latestCancelTime(grid) };
  const { orderId } = await bookSpace(stadiumId, day, bookingList(picks), options);
  if (orderId <= 0) throw new Error('下单失败');
  return orderId;
}

/** The way from the chosen cells to their payment: the bottom bar and the sheet that it opens. */
export function CourtCheckout({ venue, courtDay, hidden }: Props) {
  const picks = orderedPicks(useStore(courtDay?.selection ?? NO_SELECTION));
  const [confirming, setConfirming] = useState(false);
  const [agreed, setAgreed] = useState(true);
  const action = useAction();
  const nav = usePaneNav();
  // The sheet lies above every screen, so it steps aside while the login is open.
  const focused = useIsFocused();

  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  function goOn() {
    const fault = courtDay && limitFault(courtDay.grid, picks.length);
    if (fault) showAlert('提示', fault);
    else setConfirming(true);
  }

  function book() {
    if (!courtDay || !requireAuth()) return;
    void action.run({
      request: () => placeOrder(venue.id, courtDay, picks),
      onDone(orderId) {
        setConfirming(false);
        // A member who has left meanwhile must not lose the screen that they are on now.
        if (isOpen.current) nav.replace(`/payment?orderId=${orderId}`);
      },
      onError: (error) => alertError('下单失败', error, '该时段可能已被预订，请重选'),
    });
  }

  if (hidden) return null;
  return (
    <BottomBar row>
      <View aria-live="polite" style={styles.summary}>
        {picks.length > 0 && <Text style={styles.total}>{formatCents(totalOf(picks))}</Text>}
        <Text style={picks.length > 0 ? styles.count : styles.prompt}>
          {picks.length > 0 ? `已选 ${picks.length} 个时段` : '请选择时段'}
        </Text>
      </View>
      <Button title="下一步" disabled={picks.length === 0} onPress={goOn} style={styles.next} />
      {courtDay && (
        <ConfirmSheet
          visible={confirming && focused}
          venueName={venue.name}
          courtDay={courtDay}
          picks={picks}
          agreed={agreed}
          booking={action.busy}
          onAgree={setAgreed}
          onBook={book}
          onClose={() => setConfirming(false)}
        />
      )}
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  summary: { flex: 1 },
  total: { fontSize: font.size.xl, lineHeight: 26, fontWeight: font.weight.heavy, color: colors.accent },
  count: { fontSize: font.size.sm, lineHeight: 16, color: colors.inkSecondary },
  prompt: { fontSize: font.size.base, color: colors.inkTertiary },
  next: { minWidth: 132 },
});
