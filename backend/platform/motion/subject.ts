/*
 * Joins motion analysis to the rest of the program: its routes and seed data, the previews behind
 * its shared links, and a lever that makes an analysis fail. Importing it registers the previews.
 */
import type { Subject } from '../../http/subject.ts';
import { previewShared } from '../share/pages.ts';
import { comingFailures } from './judging.ts';
import { analyses, persons } from './records.ts';
import { motionRoutes } from './routes.ts';
import { seedMotion } from './seed.ts';
import { previewOf, progressStory, reportStory } from './sharing.ts';

// Pending and failed analyses get no preview.
previewShared('motion', (id) => {
  const analysis = analyses.get(Number(id));
  return analysis?.state === 'done' ? previewOf(reportStory(analysis)) : undefined;
});

previewShared('motion-progress', (id) => {
  const person = persons.get(Number(id));
  const story = person && progressStory(person);
  return story && previewOf(story);
});

export const motion: Subject = {
  seed: seedMotion,
  routes: motionRoutes,
  levers: {
    'analysis-fails': {
      about: 'The next motion analysis to end fails, for this `reason`.',
      example: { reason: '光线太暗，看不清动作。' },
      // Reasons queue up, so pulling twice prepares two failures.
      pull: (input) => void comingFailures.push(input.text('reason') || '没能识别出完整的动作。'),
    },
  },
};
