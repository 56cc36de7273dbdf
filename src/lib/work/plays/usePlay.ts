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

/** Looks for a play in the list of the day and store that the screen's address names. */
export function usePlayFinder(id: number | null) {
  const params = useScreenParams();
  const stadiumId = routeId(params.stadiumId);
  const findOn = async (date?: string) =>
    (await playsApi.plays({ date, stadiumId })).find((play) => play.id === id) ?? null;

  async function find() {
    const movedTo = movedDayOf(id);
    return (await findOn(params.date)) ?? (movedTo ? findOn(movedTo) : null);
  }

  return { find, key: [id, params.date, stadiumId] };
}

export function usePlay(id: number | null) {
  const { find, key } = usePlayFinder(id);
  return useWorkQuery(find, key, { enabled: id !== null, cacheKey: 'app/work/sales/play-detail:plan' });
}

/** A play, its enrollments and a log: they are reloaded together, also on every return to the screen. */
export function usePlayPage(id: number | null, log: Load<PlayLogEntry[]>) {
  const play = usePlay(id);
  const enrollments = useWorkQuery(() => playsApi.playOrders(id ?? 0), [id], {
    enabled: id !== null,
    cacheKey: 'app/work/sales/play-detail:orders',
  });
  const queries = [play, enrollments, log];
  return {
    play,
    enrollments,
    log: (!log.error && log.data) || [],
    refreshing: play.refreshing || enrollments.refreshing,
    refresh: () => Promise.all(queries.map((query) => query.refresh())),
  };
}
