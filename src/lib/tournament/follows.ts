import { create } from 'zustand';

import { onSignOut } from '@/lib/session/signOut';

import type { FollowState } from './types';

/**
 * What the member has followed or dropped in this run, by tournament. It overrides the records that lists have loaded,
 * so that a card and the page in the pane beside it show the same heart.
 */
export const useFollowOverrides = create<Record<number, FollowState | undefined>>(() => ({}));

export const overrideFollow = (tournamentId: number, state: FollowState | undefined) =>
  useFollowOverrides.setState({ [tournamentId]: state });

onSignOut(() => useFollowOverrides.setState({}, true));
