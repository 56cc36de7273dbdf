import { firstSlotOf } from '@/lib/match/cards';

import type { AgentCardGroup, AssistantBubble } from './types';

/** What stays of a group once the same turn has found another. */
function leftOf(earlier: AgentCardGroup, found: AgentCardGroup): AgentCardGroup | null {
  if (earlier.kind !== found.kind) return earlier;
  const isOutdone = earlier.isSecondBest && earlier.sportTypeId === found.sportTypeId;
  if (isOutdone || JSON.stringify(earlier) === JSON.stringify(found)) return null;
  if (earlier.kind !== 'venues' || found.kind !== 'venues') return earlier;
  // A venue may stand there once for each day.
  const items = earlier.items.filter((venue) => {
    const day = firstSlotOf(venue)?.date;
    return !found.items.some(
      (other) => other.stadiumId === venue.stadiumId && (!day || day === firstSlotOf(other)?.date),
    );
  });
  return items.length > 0 ? { ...earlier, items } : null;
}

/** Takes the cards of first tries, and those that come again, out of the turn under way. */
export function withoutOutdated(messages: AssistantBubble[], found: AgentCardGroup): AssistantBubble[] {
  const question = messages.findLastIndex(({ role }) => role === 'user');
  return messages.flatMap((bubble, index) => {
    if (index < question || !bubble.group) return bubble;
    const group = leftOf(bubble.group, found);
    return group ? { ...bubble, group } : [];
  });
}
