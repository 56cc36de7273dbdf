/*
 * Importing it registers the preview of shared tournament links, and its export joins the seed to
 * one route table merged from five. An id that finds no tournament yields no preview.
 */
import type { Subject } from '../../http/subject.ts';
import { previewShared } from '../share/pages.ts';
import { drawRoutes } from './drawRoutes.ts';
import { entrantRoutes } from './entrants.ts';
import { organizerRoutes } from './organizing.ts';
import { partnerRoutes } from './partners.ts';
import { tournaments } from './records.ts';
import { tournamentRoutes } from './routes.ts';
import { seedTournaments } from './seed.ts';

previewShared('tournament', (id) => {
  const shared = tournaments.get(Number(id));
  return (
    shared && {
      title: shared.title,
      description: `${shared.days.join('、')} · ${shared.place.address}`,
      cover: shared.banners[0] ?? shared.cover,
    }
  );
});

/**
 * In the merge a later table wins over an earlier one where both have the same key.
 */
export const tournament: Subject = {
  seed: seedTournaments,
  routes: { ...tournamentRoutes, ...drawRoutes, ...entrantRoutes, ...partnerRoutes, ...organizerRoutes },
};
