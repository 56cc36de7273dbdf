import { colors, font, radius } from '@/components/ui';
import { ROW_HEIGHT } from '@/lib/booking/grid';

export const CELL_GAP = 3;

export const cellShape = {
  height: ROW_HEIGHT - 2 * CELL_GAP,
  margin: CELL_GAP,
  borderWidth: 1,
  borderRadius: radius.sm,
  fontSize: font.size.md,
  fontWeight: font.weight.bold,
} as const;

export const cellLooks = {
  selected: { backgroundColor: colors.primary, borderColor: colors.primary, color: colors.white },
  mine: { backgroundColor: colors.amber, borderColor: colors.amber },
  free: { backgroundColor: '#E9F9EF', borderColor: '#BBE9CC', color: '#16A34A' },
  taken: {
    backgroundColor: colors.surfaceAlt,
    borderColor: colors.surfaceAlt,
    color: colors.inkTertiary,
    fontWeight: font.weight.regular,
  },
} as const;
