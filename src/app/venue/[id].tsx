/*
 * Presents one venue: pictures, title, services, cards, rules, reviews and a bar to follow, share
 * or book it. What an earlier page handed over can fill the title and gallery before the detail
 * arrives, and the detail then adds the rest. The detail is loaded again when the user changes.
 * Booking leaves for the booking page with the venue's name handed over, and following changes the
 * loaded detail at once while the request runs.
 */
import { type Href } from 'expo-router';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { withSplitView } from '@/components/shell/withSplitView';
import {
  alertError,
  AppHeader,
  BelowFold,
  colors,
  HeroButtons,
  Loading,
  Placeholder,
  RetryLine,
  Screen,
  spacing,
  useHero,
} from '@/components/ui';
import { ComplaintRow } from '@/components/support/ComplaintRow';
import { CardShop } from '@/components/venue/CardShop';
import { LatestReviews } from '@/components/venue/LatestReviews';
import { Section } from '@/components/venue/Section';
import { VenueBar } from '@/components/venue/VenueBar';
import { VENUE_PICTURE_RATIO, VenueGallery } from '@/components/venue/VenueGallery';
import { VenueRulesRow } from '@/components/venue/VenueRulesRow';
import { VenueServices } from '@/components/venue/VenueServices';
import { VenueTitleCard } from '@/components/venue/VenueTitleCard';
import { useLoad } from '@/lib/load/useLoad';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { takeHandoff } from '@/lib/navigation/handoff';
import { usePaneNav, useScreenParams, useSplitAutoOpen } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { shareStadium } from '@/lib/share/shares';
import { followStadium, getStadiumDetail } from '@/lib/venue/api';
import { venuesFollowed } from '@/lib/venue/changes';
import { handOverVenueName } from '@/lib/venue/handOver';
import { venueFace, type ServiceTab } from '@/lib/venue/rules';
import type { Venue } from '@/lib/venue/types';

function VenueDetailScreen() {
  const params = useScreenParams();
  const stadiumId = num(params.id);

  const sessionKnown = useAuthStore((state) => state.hydrated);
  const userId = useAuthStore((state) => state.user?.userId);
  // Whether the venue is followed depends on who asks.
  const load = useLoad(() => getStadiumDetail(stadiumId), [stadiumId, userId], {
    enabled: sessionKnown && stadiumId !== 0,
  });
  const { data: detail, error, reload, setData } = load;
  // Combines the loaded detail with what was left under this venue's key, so the face can be drawn
  // while the detail is still null.
  const face = venueFace(detail, takeHandoff<Venue>(`venue:${stadiumId}`));
  // The fallback is for display only. Code that asks whether the name is known must use face.name,
  // which stays empty until then.
  const name = face.name || '场馆';

  const { push } = usePaneNav();
  const hero = useHero(VENUE_PICTURE_RATIO);
  const flip = useOptimistic();

  // Builds the booking address and, as a side effect, hands over the name, so it is called on the
  // way there and not while drawing. Optional parts are left out when absent: venue 12 without tab
  // or date gives just `{ id: '12' }`.
  function booking(tab?: ServiceTab): Href {
    handOverVenueName(stadiumId, face.name);
    const { date } = params;
    return {
      pathname: '/venue/book',
      params: { id: String(stadiumId), ...(tab && { tab }), ...(date && { date }) },
    };
  }
  // An id of 0 never starts a load, so it brings no error of its own and has to be counted as
  // failed here.
  const failed = error !== '' || stadiumId === 0;
  // True while the detail may still come. It shows the loading mark and hides the lower cards.
  const awaited = !detail && !failed;
  // Passed as a function, so drawing this page does not itself call booking(). The choice is
  // settled once a name is known or the load has failed; until then an empty name only means that
  // it is not known yet.
  useSplitAutoOpen(face.name ? () => booking() : null, face.name !== '' || failed);

  function book(tab?: ServiceTab) {
    if (requireAuth()) push(booking(tab));
  }

  function onToggleFav() {
    // Until the detail is here it is unknown whether the venue is followed, so there is nothing to
    // flip.
    if (!requireAuth() || !detail) return;
    // Taken once, so what is shown, what is requested and what the reply resolves to all come from
    // the same starting value.
    const { isFollowed } = detail;
    void flip({
      from: isFollowed,
      to: !isFollowed,
      // Changes only isFollowed on whatever detail is held now, so other fields from a newer read
      // survive. If none is held, it stays that way.
      show: (shown) => setData((held) => held && { ...held, isFollowed: shown }),
      // Shown once more with the reply, since the venue may have been read in between.
      request: () => followStadium(stadiumId, !isFollowed).then(() => !isFollowed),
      announces: venuesFollowed,
      onError: (error) => alertError('操作失败', error, undefined, '请稍后重试'),
    });
  }

  // Stands below all the hooks, which must run in the same order on every render. A zero id is
  // treated like a venue the backend does not know.
  if (load.missing || stadiumId === 0) {
    return (
      <Screen header={<AppHeader back title="场馆" />}>
        <Placeholder load={load} empty={{ icon: 'location-outline', title: '场馆不存在' }} />
      </Screen>
    );
  }
  // The scroll view is keyed by venue, so another venue in the same screen starts with a new one
  // at the top.
  return (
    <Screen
      footer={
        <VenueBar
          minPrice={face.minPrice}
          detail={detail}
          onToggleFav={onToggleFav}
          onShare={() => shareStadium(stadiumId, name, face.pictures[0])}
          onBook={() => book()}
        />
      }
    >
      <ScrollView key={stadiumId} {...hero.scroll} contentContainerStyle={styles.page}>
        <VenueGallery pictures={face.pictures} />
        <View style={[styles.cards, styles.first]}>
          <VenueTitleCard name={name} address={face.address} score={face.score} detail={detail} />
          {!!error && <RetryLine error={error} onRetry={reload} />}
          {detail && <VenueServices detail={detail} onBook={book} />}
          {awaited && <Loading />}
        </View>
        {/* Drawn at once but hidden, so that its own requests start, and shown when it no longer moves. */}
        <View style={[styles.cards, awaited && styles.hidden]}>
          <BelowFold>
            {stadiumId !== 0 && <CardShop stadiumId={stadiumId} renewId={num(params.buyCardType)} />}
            <VenueRulesRow stadiumId={stadiumId} />
            {!!detail?.description && (
              <Section title="场馆介绍">
                <Text style={styles.description}>{detail.description}</Text>
              </Section>
            )}
            <LatestReviews stadiumId={stadiumId} detail={detail} />
            <ComplaintRow stadiumId={stadiumId} />
          </BelowFold>
        </View>
      </ScrollView>
      <HeroButtons title={name} isPast={hero.isPast} />
    </Screen>
  );
}

export default withSplitView(VenueDetailScreen);

const styles = StyleSheet.create({
  page: { paddingBottom: spacing.md },
  cards: { gap: spacing.md, paddingHorizontal: spacing.md, paddingBottom: spacing.md },
  first: { marginTop: -spacing.xl },
  hidden: { display: 'none' },
  description: { marginTop: 10, fontSize: 14, lineHeight: 23, color: colors.inkSecondary },
});
