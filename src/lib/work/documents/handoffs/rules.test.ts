/*
 * Checks, for a handoff and a viewer, which badge is shown and which buttons are offered, starting
 * from raw records that pass through the real parsers.
 */
import { parseAccess } from '@/lib/workSession/types';

import { handoffActions, handoffBadge } from './rules';
import { parseCostHandoff } from './types';

const HR = 1;
const MANAGER = 2;
const FINANCE = 3;
const OTHER = 4;

// The viewer's fields are spread last, so an empty apiCodes takes the default permission away. A
// stale handoff can no longer be reviewed, but its creator can still withdraw it.
test.each<[handoff: object, viewer: object, badge: string, buttons: string]>([
  [{ status: 'regional' }, { staffId: MANAGER }, '待区域确认', 'review'],
  [{ status: 'regional' }, { staffId: MANAGER, apiCodes: [] }, '待区域确认', ''],
  [{ status: 'regional' }, { staffId: FINANCE }, '待区域确认', ''],
  [{ status: 'finance' }, { staffId: FINANCE, baseRole: 'owner' }, '待财务接收', 'review withdraw'],
  [{ status: 'finance', stale: true }, { staffId: FINANCE }, '原数据已变化', ''],
  [{ status: 'finance', stale: true }, { staffId: HR }, '原数据已变化', 'withdraw'],
  [{ status: 'finance' }, { staffId: OTHER, baseRole: 'hr' }, '待财务接收', ''],
  [{ status: 'received' }, { staffId: FINANCE, baseRole: 'owner' }, '已接收', ''],
])('%j shows %j the badge %s and the buttons "%s"', (raw, viewer, badge, buttons) => {
  const handoff = parseCostHandoff({ createdBy: HR, regionalId: MANAGER, financeId: FINANCE, ...raw });
  const { review, withdraw } = handoffActions(
    handoff,
    parseAccess({ apiCodes: ['approval:access'], ...viewer }),
  );
  expect(handoffBadge(handoff).text).toBe(badge);
  // Joining the allowed actions makes a missing button and an extra one fail alike.
  expect([review && 'review', withdraw && 'withdraw'].filter(Boolean).join(' ')).toBe(buttons);
});
