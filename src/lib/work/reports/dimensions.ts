import type { ReportKind } from '@/lib/work/core/financeRights';
import type { Portal } from '@/lib/workSession/workspaces';

/** One way to group a report; `key` is what the server takes as `dim`. */
export interface ReportDimension {
  key: DimensionKey;
  label: string;
  time?: true;
}

const LABELS = {
  stadium: '按门店统计',
  advisor: '按销售统计',
  coach: '按教练统计',
  course: '按课程统计',
  payment: '按收款方式统计',
  paymentStadium: '按收款门店统计',
  day: '按天统计',
  month: '按月统计',
  category: '按收款类别统计',
  sellerPayment: '按收款主体&收款方式统计',
  consumeStadium: '按确消门店统计',
};

type DimensionKey = keyof typeof LABELS;

const OF_ORDERS = ['stadium', 'course', 'payment', 'paymentStadium', 'day', 'month'] as const;

const KEYS: Record<ReportKind, readonly DimensionKey[]> = {
  card: ['stadium', 'advisor', 'coach', 'day', 'month'],
  coach: ['stadium', 'coach', 'course'],
  edu: [...OF_ORDERS, 'coach', 'advisor'],
  space: [...OF_ORDERS, 'advisor'],
  play: [...OF_ORDERS, 'advisor'],
  general: [...OF_ORDERS, 'advisor', 'category'],
  advisor: ['stadium', 'advisor', 'day'],
  pending: ['sellerPayment', 'paymentStadium', 'consumeStadium', 'advisor'],
};

const STORE_STARTS_BY: Partial<Record<ReportKind, DimensionKey>> = {
  card: 'advisor',
  coach: 'coach',
  space: 'day',
  play: 'day',
  general: 'advisor',
  advisor: 'advisor',
  pending: 'advisor',
};

/** The dimension that makes no sense for the viewer: a store cannot group by store, nor an advisor by advisor. */
function ownKey(kind: ReportKind, portal: Portal | null | undefined): DimensionKey | null {
  if (portal === 'store') return 'stadium';
  if (portal === 'sales') return 'advisor';
  return portal === 'coach' && kind !== 'card' ? 'coach' : null;
}

export function reportDims(kind: ReportKind, portal: Portal | null | undefined): ReportDimension[] {
  return KEYS[kind]
    .filter((key) => key !== ownKey(kind, portal))
    .map((key) => ({
      key,
      label: kind === 'pending' && key === 'paymentStadium' ? '按收费门店统计' : LABELS[key],
      ...((key === 'day' || key === 'month') && { time: true }),
    }));
}

export function defaultDim(kind: ReportKind, portal: Portal | null | undefined): string {
  const preferred = portal === 'store' ? STORE_STARTS_BY[kind] : undefined;
  return preferred ?? reportDims(kind, portal)[0]?.key ?? '';
}
