import { useImperativeHandle, useRef, type CSSProperties } from 'react';

import { colors } from '@/components/ui';
import { centringOffset, TIME_COLUMN_WIDTH } from '@/lib/booking/grid';

import { HEAD_HEIGHT, type GridScrollerProps } from './GridScroller.types';

/** One box that scrolls both ways with sticky edges: no script runs while it moves. */
export function GridScroller({ ref, head, side, width, children }: GridScrollerProps) {
  const scroller = useRef<HTMLDivElement>(null);

  useImperativeHandle(ref, () => ({
    centreOn({ x, y }) {
      const box = scroller.current;
      if (!box || box.scrollTop > 0 || box.scrollLeft > 0) return;
      box.scrollTo({
        left: x === null ? undefined : centringOffset(x, box.clientWidth - TIME_COLUMN_WIDTH),
        top: y === null ? undefined : centringOffset(y, box.clientHeight - HEAD_HEIGHT),
        behavior: 'smooth',
      });
    },
  }));

  return (
    <div ref={scroller} style={styles.scroller}>
      <div style={{ ...styles.table, gridTemplateColumns: `${TIME_COLUMN_WIDTH}px ${width}px` }}>
        <div style={{ ...styles.edge, top: 0, left: 0, zIndex: 2 }} />
        <div style={{ ...styles.edge, top: 0 }}>{head}</div>
        <div style={{ ...styles.edge, left: 0 }}>{side}</div>
        {children}
      </div>
    </div>
  );
}

const styles = {
  scroller: {
    flex: '1 1 0',
    overflow: 'auto',
    overscrollBehavior: 'contain',
    contain: 'strict',
    scrollPadding: `${HEAD_HEIGHT}px 0 0 ${TIME_COLUMN_WIDTH}px`,
    background: colors.surface,
  },
  table: { display: 'grid', width: 'max-content', margin: '0 auto' },
  edge: { position: 'sticky', zIndex: 1, background: colors.surface },
} satisfies Record<string, CSSProperties>;
