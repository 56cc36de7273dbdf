import { IconButton } from '@/components/ui';
import { usePaneNav } from '@/lib/navigation/pane';

/** For who comes from the card of an hour or a lesson: the venue's number, its cards and its complaints are there. */
export function VenuePageButton({ venueId }: { venueId: number }) {
  const nav = usePaneNav();
  return (
    <IconButton icon="storefront-outline" label="场馆主页" onPress={() => nav.push(`/venue/${venueId}`)} />
  );
}
