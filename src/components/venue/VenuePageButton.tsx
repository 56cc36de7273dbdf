import { IconButton } from '@/components/ui';
import { usePaneNav } from '@/lib/navigation/pane';
import { venuePage } from '@/lib/venue/handOver';

/**
 * For members who come from the card of an hour or a lesson. The venue's page has its phone number, its cards and its
 * complaints.
 */
export function VenuePageButton({ venueId, day }: { venueId: number; day?: string }) {
  const nav = usePaneNav();
  return (
    <IconButton
      icon="storefront-outline"
      label="场馆主页"
      onPress={() => nav.push(venuePage(venueId, day))}
    />
  );
}
