import { useState, type ReactNode } from 'react';

import { Button, Empty } from '@/components/ui';
import { WorkScreen } from '@/components/work/kit';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { GRID_HREF } from '@/lib/work/courts/links';
import { getSpaceSelection, type SpaceSelection } from '@/lib/work/courts/selection';

interface WithSelectionProps {
  title: string;
  /** How to get a selection. */
  advice: string;
  children: (selection: SpaceSelection) => ReactNode;
}

export const backToGrid = () => goBackOr(GRID_HREF);

/** Reads the selection that the grid has handed over for this address, once. Without one, leads back to the grid. */
export function WithSelection({ title, advice, children }: WithSelectionProps) {
  const { stadiumId, date } = useScreenParams();
  const [selection] = useState(() => getSpaceSelection({ stadiumId: routeId(stadiumId), day: date }));
  if (selection) return children(selection);
  return (
    <WorkScreen
      title={title}
      footer={<Button title="返回场地资源" variant="outline" fullWidth onPress={backToGrid} />}
    >
      <Empty icon="tennisball-outline" title="请选择场地" text={advice} />
    </WorkScreen>
  );
}
