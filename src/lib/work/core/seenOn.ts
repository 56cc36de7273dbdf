import type { ChangeOptions } from '@/lib/http/change';
import { getActive } from '@/lib/workSession/savedWorkSession';

import { WORK_MENU } from './menuCatalogue';
import { MENU_ENTRIES, type WorkMenuKey } from './menuEntries';

/** The screen that shows whether a change was made: the first of these functions that the workspace has. */
export function seenOn(...keys: [WorkMenuKey, ...WorkMenuKey[]]): Pick<ChangeOptions, 'seenIn' | 'seenAt'> {
  const { workspace } = getActive();
  const menu = workspace ? WORK_MENU[workspace] : [];
  const own = keys.flatMap((key) => menu.filter((item) => item.key === key))[0];
  return own ? { seenIn: own.label, seenAt: own.route } : { seenIn: MENU_ENTRIES[keys[0]][0] };
}
