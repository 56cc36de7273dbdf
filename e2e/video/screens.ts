/*
 * Opens the video screen on a known clip, chosen by the `postId` parameter.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import { POST } from '../../backend/platform/community/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/video': { as: PEOPLE.regular, params: { postId: POST.rallyClip } },
};
