import type { Load } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as playsApi from '@/lib/work/facades/playsApi';
import { useStadiumNames } from '@/lib/work/kit/reportOptions';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { movedDayOf } from './movedPlays';
import { playAccess } from './rules';
import type { PlayLogEntry } from './types';

export function usePlayRights() {
  const access = useWorkStore((s) => s.access);
  const workspace = useWorkStore((s) => s.workspace);
  return playAccess(access, workspace);
}

export function useStoreName(): (stadiumId: number) => string {
  const names = useStadiumNames();
  return (stadiumId) => names.get(stadiumId) ?? `门店 ${stadiumId}`;
}

/** Looks for a play in the list of that day and store, and also of the day that it was moved to. */
export async function findPlay(id: number | null, date?: string, stadiumId?: number | null) {
  const findOn = async (day?: string) =>
    (await playsApi.plays({ date: day, stadiumId })).find((play) => play.id === id) ?? null;
  const movedTo = movedDayOf(id);
  return (await findOn(date)) ?? (movedTo ? findOn(movedTo) : null);
}

/** The play in the list of the day and store that the screen's address names. */
export function usePlay(id: number | null) {
  const { date, stadiumId } = useScreenParams();
  return useWorkQuery(findPlay, [id, date, routeId(stadiumId)], { enabled: id !== null, cached: true });
}

/** A play, its enrollments and a log: they are reloaded together, also on every return to the screen. */
export function usePlayPage(id: number | null, log: Load<PlayLogEntry[]>) {
  const play = usePlay(id);
  const enrollments = useWorkQuery(playsApi.playOrders, [id ?? 0], { enabled: id !== null, cached: true });
  const queries = [play, enrollments, log];
  return {
    play,
    enrollments,
    log: (!log.error && log.data) || [],
    refreshing: play.refreshing || enrollments.refreshing,
    refresh: () => Promise.all(queries.map((query) => query.refresh())),
  };
}
