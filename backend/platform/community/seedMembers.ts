import { CROWD, PEOPLE } from '../../core/cast.ts';
import { daysAgo } from '../../core/clock.ts';
import { sportOf, sportsOf } from '../buddy/records.ts';
import { certificationsOf, certify, type Role } from './identities.ts';
import { block, toggleFollow } from './relations.ts';

const CERTIFIED: [memberId: number, role: Role, label?: string][] = [
  [102, 'talent', '装备达人'],
  [103, 'coach'],
  [108, 'talent', '探馆达人'],
  [113, 'talent'],
  [116, 'star', '网球明星'],
  [119, 'talent', '穿线达人'],
  [126, 'caddie'],
  [130, 'coach'],
];

/** Of ten members, how many follow this one: more when they are certified, and more when they share a sport. */
function appealOf(memberId: number, toId: number): number {
  const sharesSport = sportsOf(memberId).some(({ sportId }) => sportOf(toId, sportId));
  return (certificationsOf(memberId).length > 0 ? 5 : 1) + (sharesSport ? 2 : 0);
}

export function seedMembers(): void {
  for (const [memberId, role, label] of CERTIFIED) certify(memberId, role, label);

  const active = [PEOPLE.regular, PEOPLE.rival, ...CROWD].map(({ id }) => id);
  for (const fanId of active) {
    for (const memberId of active) {
      const lot = (fanId * fanId * 31 + memberId * 17 + fanId * memberId * 7) % 101;
      // The two named members start as strangers, so that one can find and follow the other.
      const areNamed = [fanId, memberId].every((id) => id === PEOPLE.regular.id || id === PEOPLE.rival.id);
      if (fanId === memberId || areNamed || lot % 10 >= appealOf(memberId, fanId)) continue;
      daysAgo(3 + lot, () => toggleFollow(fanId, memberId));
    }
  }
  daysAgo(2, () => block(PEOPLE.rival.id, 139));
}
