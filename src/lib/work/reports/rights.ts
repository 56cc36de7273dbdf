import { visibleMenu } from '@/lib/work/core/menu';
import type { WorkState } from '@/lib/workSession/workStore';

type Place = Pick<WorkState, 'workspace' | 'portal' | 'stadiumId' | 'access'>;

/** For operations at head office; for anybody else in a store, by the manager's menu. */
export function canAnalyseCustomers({ workspace, portal, stadiumId, access }: Place): boolean {
  const isOperations = workspace === 'operations';
  const isInPlace = isOperations ? portal === 'hq' : portal === 'store' && !!stadiumId;
  const menu = visibleMenu(isOperations ? 'operations' : 'manager', access);
  return isInPlace && menu.some(({ key }) => key === 'customer-analysis');
}
