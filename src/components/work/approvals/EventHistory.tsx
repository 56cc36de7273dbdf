import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { blockStyles, HrDisclosure, humanDateTime } from '@/components/work/kit';
import { joined } from '@/lib/format/text';

interface EventHistoryProps<Event> {
  title: string;
  events: readonly Event[];
  /** An entry in place of its time and note: a text, or a block of its own. */
  line?: (event: Event, index: number) => ReactNode;
}

/** A record's history, folded until somebody opens it. */
export function EventHistory<Event extends { at: string; note?: string }>(props: EventHistoryProps<Event>) {
  const { title, events, line = ({ at, note }) => joined([humanDateTime(at), note]) } = props;
  return (
    <HrDisclosure title={title}>
      {events.length === 0 && <Text style={blockStyles.muted}>暂无记录</Text>}
      {events.map((event, index) => (
        <Entry key={index}>{line(event, index)}</Entry>
      ))}
    </HrDisclosure>
  );
}

function Entry({ children }: { children: ReactNode }) {
  if (typeof children !== 'string') return <View>{children}</View>;
  return (
    <Text selectable style={blockStyles.muted}>
      {children}
    </Text>
  );
}
