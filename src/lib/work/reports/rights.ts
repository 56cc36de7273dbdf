import { visibleMenu } from '@/lib/work/core/menu';
import type { WorkState } from '@/lib/workSession/workStore';

type Place = Pick<WorkState, 'workspace' | 'portal' | 'stadiumId' | 'access'>;

/** Operations may open it at head office, all others in a store if the manager's menu has it. */
export function canAnalyseCustomers({ workspace, portal, stadiumId, access }: Place): boolean {
  const isOperations = workspace === 'operations';
  const isInPlace = isOperations ? portal === 'hq' : portal === 'store' && !!stadiumId;
  const menu = visibleMenu(isOperations ? 'operations' : 'manager', access);
  return isInPlace && menu.some(({ key }) => key === 'customer-analysis');
}
