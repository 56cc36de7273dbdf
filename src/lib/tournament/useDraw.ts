import { useState } from 'react';

import { alertError } from '@/lib/dialog/alerts';
import { useLoad } from '@/lib/load/useLoad';

import { getDraw, getMatch, getStandings, getTournament } from './api';
import type { StandingGroup, TournamentDraw, TournamentMatch } from './drawTypes';
import { useChoiceLoad } from './useChoiceLoad';

export interface DrawView extends TournamentDraw {
  stage: string;
  /** The tables of a group stage; null in any other. */
  groups: StandingGroup[] | null;
}

const NOTHING_CHOSEN = { stage: '', round: 0 };

async function loadView(id: number, eventId: number, asked: typeof NOTHING_CHOSEN): Promise<DrawView> {
  const draw = await getDraw(id, eventId, asked.stage, asked.round);
  const stage = asked.stage || (draw.rounds[0]?.stage ?? '');
  return { ...draw, stage, groups: stage === 'group' ? (await getStandings(id, eventId)).groups : null };
}

/** One event's draw, and how to move through it: by stage, by round, or from a match to the one that follows. */
export function useDraw(id: number, firstEventId: number) {
  const tournament = useLoad(() => getTournament(id), [id], { enabled: id > 0 });
  const events = tournament.data?.events ?? [];
  const [chosenEventId, setEventId] = useState(firstEventId);
  const eventId = chosenEventId || (events[0]?.eventId ?? 0);

  const { load, choice, choose } = useChoiceLoad((asked) => loadView(id, eventId, asked), {
    ids: [id, eventId],
    first: NOTHING_CHOSEN,
    complete: ({ round }, view: DrawView) => ({
      stage: view.stage,
      round: round || (view.matches[0]?.round ?? 0),
    }),
  });
  const [showing, setShowing] = useState<'round' | 'ranks' | TournamentMatch>('round');

  // The match to show next, while it loads. Choosing anything else meanwhile cancels it.
  const [tracedId, trace] = useState(0);
  useLoad(() => getMatch(tracedId), [tracedId], {
    enabled: tracedId > 0,
    onLoaded(match) {
      choose({ stage: match.stage, round: match.round });
      show(match);
    },
    onFailed(error) {
      trace(0);
      alertError('加载失败', error);
    },
  });

  function show(next: typeof showing) {
    setShowing(next);
    trace(0);
  }

  function showRound(change: Partial<typeof choice>) {
    choose(change);
    show('round');
  }

  return {
    events,
    eventId,
    // Without an event yet, the tournament itself is still loading or has failed.
    load: eventId ? load : { ...tournament, data: null },
    round: choice.round,
    showing,
    showRound,
    showRanks: () => show('ranks'),
    showEvent(next: number) {
      setEventId(next);
      showRound(NOTHING_CHOSEN);
    },
    tracing: tracedId > 0,
    trace,
  };
}
