/*
 * Shows one store's courts for one day as a grid, where taps pick slots or open a sheet for an
 * occupied block or an order. The store and the day select two cached queries, courts and
 * availability, which gridDay joins once both are in and the access rights are known. The picks
 * live in one object that the grid, the footer and the tap handler share, and new availability is
 * passed to it through keepFree. While the screen is shown, availability and lights are polled.
 */
import { router } from 'expo-router';
import { useCallback, useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { Button, colors, Empty, Loading, PageTitle, readableColumn, showAlert } from '@/components/ui';
import { AccessPending } from '@/components/work/core/AccessPending';
import { CourtGrid } from '@/components/work/courts/CourtGrid';
import { GridFooter } from '@/components/work/courts/GridFooter';
import { GridHeader } from '@/components/work/courts/GridHeader';
import { OccupantSheet } from '@/components/work/courts/OccupantSheet';
import { SpaceOrderSheet } from '@/components/work/courts/SpaceOrderSheet';
import { useBlockTaps } from '@/components/work/courts/useBlockTaps';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { useStadiumNames, useToday, WorkScreen, ymd } from '@/components/work/kit';
import { useLatest } from '@/lib/load/useLatest';
import { usePerKey } from '@/lib/load/usePerKey';
import { startPolling } from '@/lib/load/usePolling';
import { useShownEffect } from '@/lib/load/useShownEffect';
import { useScreenParams } from '@/lib/navigation/pane';
import { gridDay, vacancyInvite } from '@/lib/work/courts/grid';
import { clearSpaceSelection, createPickedSlots } from '@/lib/work/courts/selection';
import { useSpaceLights } from '@/lib/work/courts/useSpaceLights';
import * as businessApi from '@/lib/work/facades/businessApi';
import type { InviteContent } from '@/lib/work/home/invite';
import { isYmd } from '@/lib/work/kit/dates';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const RELOAD_MS = 15_000;

export default function SalesSpacesScreen() {
  const [storeId, chooseStore] = useGridStore();
  // Zero stands in while there is no store. The enabled flag turns both queries off in that case,
  // so it isn't asked for as a real id.
  const stadiumId = storeId ?? 0;
  const today = ymd(useToday());
  const { date: named = null } = useScreenParams();
  /** Null is today, which moves on with the date: a desk leaves this open overnight. */
  const [otherDay, setOtherDay] = useState(isYmd(named) ? named : null);
  // Feeds both the availability query and the key of the picks, so a change of day, even the one
  // at midnight, moves the two together.
  const date = otherDay ?? today;
  const [invite, setInvite] = useState<InviteContent | null>(null);
  // Stays at zero until the first layout, and the grid isn't drawn before then.
  const [box, setBox] = useState({ width: 0, height: 0 });
  // A ref, so writing to it draws nothing. It lives here rather than in the grid, so its values
  // outlast a grid that is unmounted while a loading or error face takes its place.
  const offsetRef = useRef({ x: 0, y: 0 });
  const picked = usePerKey([storeId, date], createPickedSlots);

  const enabled = storeId !== null;
  // Depends on the store alone, so choosing another day asks only for availability again.
  const spaces = useWorkQuery(businessApi.spaces, [stadiumId], { enabled, cached: true });
  const slots = useWorkQuery(businessApi.spaceAvailability, [stadiumId, date], { enabled, cached: true });
  useEffect(() => picked.keepFree(slots.data ?? []), [picked, slots.data]);
  const lights = useSpaceLights(storeId);
  const error = spaces.error || slots.error;
  // What a tap does depends on the rights, which arrive later on a screen that is opened by its address.
  const rightsKnown = useWorkStore((s) => s.access !== null);
  // Null means that the rights are unknown, a query has no data, or either query failed. An error
  // hides the grid even when older data is still at hand.
  const day = rightsKnown && spaces.data && slots.data && !error ? gridDay(spaces.data, slots.data) : null;
  const stadiumName = useStadiumNames().get(stadiumId) ?? '';
  // Turns the list into a lookup from id to name: a court with id 3 named A becomes an entry 3
  // with the value A.
  const spaceNames = Object.fromEntries((spaces.data ?? []).map(({ id, name }) => [id, name]));
  // There from the start: the grid fills the room above the bar, and would be drawn again if the bar came later.
  const hasFooter = enabled && !error && day?.columns.length !== 0;
  const shown = { stadiumId, stadiumName, day: date, spaceNames };

  const taps = useBlockTaps(shown, picked, slots.reload);
  // A load that is still busy is skipped, so slow answers don't pile up when they take longer than
  // the polling interval.
  const refresh = useLatest(() => [slots, lights].forEach((load) => load.isBusy() || load.reload()));
  useShownEffect(
    useCallback(() => {
      // Each visit starts with nothing picked and no invite open. Polling comes last, and what
      // startPolling returns is handed back as the effect's cleanup, so the timer doesn't outlive
      // the visit.
      clearSpaceSelection();
      picked.clear();
      setInvite(null);
      return startPolling(refresh, RELOAD_MS, true);
    }, [picked, refresh]),
  );

  /** Notes it in the address, for a reload. */
  function chooseDay(next: string) {
    // Picking today stores null instead of its date, which puts the screen back to following the
    // calendar. The address then loses its date too, as the parameter is set to undefined.
    const other = next === today ? null : next;
    setOtherDay(other);
    router.setParams({ date: other ?? undefined });
  }

  function measure({ nativeEvent: { layout } }: LayoutChangeEvent) {
    // A browser reports a size of zero for a covered screen.
    if (layout.height > 0) setBox({ width: layout.width, height: layout.height });
  }

  function body(): ReactNode {
    // The order of these tests matters: a missing store and unknown rights also leave day null,
    // and would show up as a failed load if that test came first.
    if (!enabled) {
      return <Empty icon="storefront-outline" title="没有可用门店" text="请联系管理员配置负责门店" />;
    }
    if (!rightsKnown) return <AccessPending />;
    if (spaces.loading || slots.loading) return <Loading />;
    // Rights are known and neither query is in its first load here, so what remains is an error or
    // a missing answer. Retry refreshes both, since either one may have failed.
    if (!day) {
      return (
        <Empty icon="cloud-offline-outline" title="加载失败" text={error}>
          <Button
            title="重试"
            variant="soft"
            size="sm"
            loading={spaces.refreshing}
            onPress={() => Promise.all([spaces.refresh(), slots.refresh()])}
          />
        </Empty>
      );
    }
    // The footer goes away in this case too. While day is still null its column count is
    // undefined, which is not 0, so the bar stays in place during loading.
    if (day.columns.length === 0) {
      return (
        <Empty icon="tennisball-outline" title="这家门店还没有场地" text="场地由店长 / 教务在网页后台维护" />
      );
    }
    return (
      box.height > 0 && (
        <CourtGrid
          day={day}
          isToday={date === today}
          box={box}
          offsetRef={offsetRef}
          lights={lights}
          picked={picked}
          onTap={taps.onTap}
        />
      )
    );
  }

  return (
    <WorkScreen
      raw
      fullWidth
      header={
        <GridHeader
          stadiumId={storeId}
          onStadiumChange={chooseStore}
          date={date}
          onDateChange={chooseDay}
          busy={taps.busy}
          day={day}
          onShare={() => day && setInvite(vacancyInvite(stadiumId, stadiumName, date, day.freeCount))}
        />
      }
      footer={
        hasFooter && (
          <View style={readableColumn}>
            <GridFooter shown={shown} picked={picked} />
          </View>
        )
      }
    >
      <PageTitle text="场地预订" />
      <View onLayout={measure} style={styles.area}>
        {body()}
      </View>
      {taps.occupied && <OccupantSheet block={taps.occupied} shown={shown} onClose={taps.closeOccupied} />}
      <SpaceOrderSheet target={taps.orderTarget} onClose={taps.closeOrder} />
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </WorkScreen>
  );
}

/**
 * In the store portal, this shows and switches the workbench's store. In the others, the choice is this screen's own.
 */
function useGridStore(): readonly [number | null, (id: number | null) => void] {
  // These hooks run for every portal, because React needs the same hooks in the same order on each
  // render. Only the returned pair depends on the portal.
  const isStorePortal = useWorkStore((s) => s.portal === 'store');
  const activeId = useWorkStore((s) => s.stadiumId);
  const selectStadium = useWorkStore((s) => s.selectStadium);
  const own = useListStore();

  // Null is ignored, so the store portal's choice can't be cleared from here. The grid shows the
  // id held by the work store rather than the one tapped, so a rejected switch only raises the
  // alert.
  function switchTo(id: number | null) {
    if (id !== null) selectStadium(id).catch(() => showAlert('切换失败', '请重试'));
  }

  return isStorePortal ? [activeId, switchTo] : own;
}

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: colors.surface },
});
