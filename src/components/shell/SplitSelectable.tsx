import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';

import { useSplitHost, type SplitHostState } from '@/lib/navigation/pane';
import type { PanePattern } from '@/lib/navigation/paneScreens';
import { colors } from '@/lib/theme/tokens';

type RowId = number | string | null | undefined;

/** Every row beside a pane has the border, so that nothing moves when another one is marked. */
export function splitSelectStyle(
  host: SplitHostState | null,
  pathname: PanePattern,
  id: RowId,
): ViewStyle | undefined {
  if (!host) return undefined;
  const open = id != null && host.current?.pathname === pathname && host.current.params.id === String(id);
  return { borderWidth: 1.5, borderColor: open ? colors.primary : 'transparent' };
}

export function useSplitSelectStyle(pathname: PanePattern, id: RowId): ViewStyle | undefined {
  return splitSelectStyle(useSplitHost(), pathname, id);
}

interface Props {
  pathname: PanePattern;
  id: RowId;
  /** The corner radius of the card inside. */
  radius?: number;
  children: ReactNode;
}

/** Outlines a card while its detail is open in the pane. */
export function SplitSelectable({ pathname, id, radius = 16, children }: Props) {
  const outline = useSplitSelectStyle(pathname, id);
  if (!outline) return children;
  return <View style={[outline, { borderRadius: radius + 2, padding: 1 }]}>{children}</View>;
}
