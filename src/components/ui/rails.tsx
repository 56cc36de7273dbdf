import {
  createContext,
  use,
  useRef,
  useState,
  type ComponentRef,
  type ComponentType,
  type ReactNode,
} from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  useSafeAreaFrame,
  useSafeAreaInsets,
  type Rect,
} from 'react-native-safe-area-context';

/** The strips that the window's safe area leaves at its sides. */
export interface RailInsets {
  left: number;
  right: number;
}

const RailContext = createContext<RailInsets>({ left: 0, right: 0 });

export const useRailInsets = () => use(RailContext);

export function RailSafeArea({ children }: { children: ReactNode }) {
  const { left, right } = useSafeAreaInsets();
  return <RailContext value={{ left, right }}>{children}</RailContext>;
}

/** How far the rails reach into this part of the window. */
export function railOverlap(rails: RailInsets, box: Rect, windowWidth: number): RailInsets {
  return {
    left: Math.max(0, rails.left - box.x),
    right: Math.max(0, rails.right - (windowWidth - box.x - box.width)),
  };
}

const sameBox = (a: Rect, b: Rect) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

/** Keeps a screen off the rails, and tells it the insets and the frame that it really has. */
export function RailContent({ children }: { children: ReactNode }) {
  const rails = useRailInsets();
  const insets = useSafeAreaInsets();
  const frame = useSafeAreaFrame();
  const windowWidth = useWindowDimensions().width;
  const area = useRef<ComponentRef<typeof View>>(null);
  const [box, setBox] = useState<Rect | null>(null);

  const railed = rails.left > 0 || rails.right > 0;
  const { left, right } = railed && box ? railOverlap(rails, box, windowWidth) : rails;
  const outer = box ?? frame;

  function measure() {
    if (!railed) return;
    area.current?.measureInWindow((x, y, width, height) => {
      const measured = { x, y, width, height };
      if (width > 0) setBox((kept) => (kept && sameBox(kept, measured) ? kept : measured));
    });
  }

  return (
    <View ref={area} onLayout={measure} style={[styles.area, { paddingLeft: left, paddingRight: right }]}>
      <SafeAreaInsetsContext
        value={railed ? { top: Math.max(insets.top, 16), bottom: insets.bottom, left: 0, right: 0 } : insets}
      >
        <SafeAreaFrameContext
          value={railed ? { ...outer, x: outer.x + left, width: outer.width - left - right } : frame}
        >
          {children}
        </SafeAreaFrameContext>
      </SafeAreaInsetsContext>
    </View>
  );
}

export function withRailContent<P extends object>(Content: ComponentType<P>) {
  return function RailScreen(props: P) {
    return (
      <RailContent>
        <Content {...props} />
      </RailContent>
    );
  };
}

const styles = StyleSheet.create({
  area: { flex: 1 },
});
