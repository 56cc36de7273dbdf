import type { ComponentType, ReactNode } from 'react';

import type { PaneRoute, RouteParams } from '@/lib/navigation/matchPaneRoute';
import { useScreenParams, useSplitHost } from '@/lib/navigation/pane';
import { useWideLayout } from '@/lib/navigation/wide';

import { SplitHost } from './SplitHost';

export interface SplitViewOptions {
  /** What stands in the pane from the start. */
  initial?: (params: Partial<RouteParams>) => PaneRoute | null | undefined;
  /** The list has the whole width until an item is opened, and gets it back when that is closed. */
  collapsible?: boolean;
}

function SplitView({ initial, collapsible, children }: SplitViewOptions & { children: ReactNode }) {
  const params = useScreenParams();
  const wide = useWideLayout();
  const enclosingHost = useSplitHost();
  if (enclosingHost || !wide) return children;
  return <SplitHost side={children} initial={initial?.(params)} collapsible={collapsible} />;
}

/** Makes a list screen open its details beside itself on a wide window. */
export function withSplitView<P extends object>(Screen: ComponentType<P>, options: SplitViewOptions = {}) {
  return function SplitScreen(props: P) {
    return (
      <SplitView {...options}>
        <Screen {...props} />
      </SplitView>
    );
  };
}
