import type { Guards } from '../../testing/guards.ts';

// A conversation is its staff member's own. What an action may do is checked by the route that carries it out.
export const GUARDS: Guards = {
  'POST /api/assistant/chat': 'own',
  'POST /api/assistant/chat/stream': 'own',
  'POST /api/assistant/actions/decide': 'own',
};
