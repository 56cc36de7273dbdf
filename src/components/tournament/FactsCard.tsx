/*
 * Presents a tournament's main facts as a card of icon rows, some with a button to call or to
 * navigate. FactsCard turns the tournament into label and value pairs, and InfoRow drops a pair
 * without a value, so the card lists what it has without testing each fact. wayTo adds the
 * navigation button to the main address and to each further venue in the same way.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, Icon, radius, spacing, textStyles, type IconName } from '@/components/ui';
import { dial } from '@/lib/device/dial';
import { joined } from '@/lib/format/text';
import { openNavigation } from '@/lib/location/openNavigation';
import { datesOf, signupWindowText, TONES } from '@/lib/tournament/labels';
import type { SubVenue, TournamentDetail } from '@/lib/tournament/types';

import { Row } from './Row';
import { StatusBadge, Tag } from './StatusBadge';

/**
 * Gives the two button props for a place, or false if either coordinate is 0, which counts as
 * having no position. Spreading false into the row adds no props, so the address is still shown
 * but without a button.
 */
const wayTo = (place: SubVenue) =>
  place.lat !== 0 && place.lon !== 0 && { action: '导航', onAction: () => openNavigation(place) };

export function FactsCard({ tournament }: { tournament: TournamentDetail }) {
  // The phone row hangs on contactPhone: without a number its value is empty and the whole row
  // goes, contact name and call button included. The main address takes the tournament's title as
  // its place name, since the tournament has the coordinates but no venue name here.
  const { title, subtitle, contactName, contactPhone, address, lat, lon } = tournament;
  return (
    <Card padded style={styles.card}>
      <View style={styles.badges}>
        <StatusBadge status={tournament.status} />
        {tournament.isBrand && <Tag text="品牌赛事" tone={TONES.waiting} size="md" />}
      </View>
      <View style={styles.names}>
        <Text style={textStyles.headline}>{title}</Text>
        {!!subtitle && <Text style={textStyles.detailMuted}>{subtitle}</Text>}
      </View>
      <InfoRow icon="calendar-outline" label="比赛日期" value={datesOf(tournament)} />
      <InfoRow icon="time-outline" label="报名时间" value={signupWindowText(tournament)} />
      <InfoRow icon="ribbon-outline" label="主办单位" value={tournament.organizerName} />
      <InfoRow icon="business-outline" label="承办单位" value={tournament.coOrganizerName} />
      <InfoRow
        icon="call-outline"
        label="联系电话"
        value={contactPhone && joined([contactName, contactPhone], ' ')}
        action="拨打"
        onAction={() => dial(contactPhone)}
      />
      <InfoRow
        icon="location-outline"
        label="比赛地址"
        value={address}
        {...wayTo({ name: title, address, lat, lon })}
      />
      {tournament.subVenues.map((venue, index) => (
        <InfoRow
          key={index}
          icon="map-outline"
          label="分赛场"
          value={joined([venue.name, venue.address])}
          {...wayTo(venue)}
        />
      ))}
    </Card>
  );
}

interface InfoRowProps {
  icon: IconName;
  label: string;
  value: string;
  /**
   * The button needs both this text and onAction; with one of them missing the row is plain text.
   */
  action?: string;
  onAction?: () => void;
}

function InfoRow({ icon, label, value, action, onAction }: InfoRowProps) {
  // Leaves before the button is reached, so an action without a value shows nothing.
  if (!value) return null;
  return (
    <View style={styles.row}>
      <Icon name={icon} size={15} color={colors.inkTertiary} style={styles.icon} />
      <View style={styles.fact}>
        <Row label={label} value={value} />
      </View>
      {!!action && onAction && (
        <Button title={action} variant="soft" size="sm" onPress={onAction} style={styles.action} />
      )}
    </View>
  );
}

/**
 * The action button is at least 26 high, and its margins of -3 above and below let it claim 20 of
 * the row, so rows with a button stay about as tight as those without.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  badges: { flexDirection: 'row', gap: spacing.sm },
  names: { gap: spacing.xs, marginBottom: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  icon: { marginTop: 2.5 },
  fact: { flex: 1 },
  action: { minHeight: 26, marginVertical: -3, paddingHorizontal: 10, borderRadius: radius.pill },
});
