/*
 * Explains why a block on the grid is taken, and leads to the play or teaching plan that holds it.
 * The occupant worked out from the block decides the title, the rows and the link together; a
 * block without an occupant draws nothing.
 */
import { router } from 'expo-router';

import { Button, Sheet } from '@/components/ui';
import { KV } from '@/components/work/kit';
import { occupantHref } from '@/lib/work/courts/links';
import { occupantRows, slotOccupant } from '@/lib/work/courts/occupancy';
import { selectionSpaceName, type SpaceSelection } from '@/lib/work/courts/selection';
import type { SpaceSlot } from '@/lib/work/courts/types';
import { useWorkStore } from '@/lib/workSession/workStore';

interface OccupantSheetProps {
  block: SpaceSlot;
  shown: Omit<SpaceSelection, 'slots'>;
  onClose: () => void;
}

/** The teaching plan or the play that holds a block. */
export function OccupantSheet({ block, shown, onClose }: OccupantSheetProps) {
  const portal = useWorkStore((s) => s.portal);
  const occupant = slotOccupant(block);
  if (!occupant) return null;

  const isPlay = occupant.kind === 'play';
  const href = occupantHref(occupant, portal, shown.stadiumId, shown.day);
  // The name and date come after the spread, so they win over fields of the same name in the
  // block.
  const rows = occupantRows(occupant, {
    ...block,
    spaceName: selectionSpaceName(shown, block.spaceId),
    date: shown.day,
  });

  // The sheet is closed first, so that it does not stay open over the pushed screen.
  function open() {
    onClose();
    router.push(href);
  }

  return (
    <Sheet
      visible
      placement="center"
      title={isPlay ? '约球占用' : '课程占用'}
      onClose={onClose}
      footer={<Button title={isPlay ? '查看约球' : '查看教学计划'} fullWidth onPress={open} />}
    >
      {rows.map((row) => (
        <KV key={row.k} k={row.k} v={row.v} />
      ))}
    </Sheet>
  );
}
