import type { ChangeOptions } from '@/lib/http/change';
import { useWorkStore } from '@/lib/workSession/workStore';

import { visibleMenu } from './menu';
import { MENU_ENTRIES, type WorkMenuKey } from './menuEntries';

/** The screen that shows whether a change was made: the first of these functions that the staff member may use. */
export function seenOn(...keys: [WorkMenuKey, ...WorkMenuKey[]]): Pick<ChangeOptions, 'seenIn' | 'seenAt'> {
  const { workspace, access } = useWorkStore.getState();
  const menu = visibleMenu(workspace, access);
  const own = keys.flatMap((key) => menu.filter((item) => item.key === key))[0];
  return own ? { seenIn: own.label, seenAt: own.route } : { seenIn: MENU_ENTRIES[keys[0]][0] };
}
