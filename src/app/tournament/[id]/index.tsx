/*
 * Shows a tournament's detail page, with its banners, facts, events, rules and notices, plus
 * actions to share, follow and sign up. One hook holds the notice state and another the
 * tournament, the user's entry and the follow state; they meet in a callback through which the
 * page hook can open the popup. Until the tournament is there, a placeholder screen stands in for
 * everything else. A single notice can be opened from the popup or from the notices card, and both
 * end in the same detail modal.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Banners, useBannerGutter } from '@/components/tournament/Banners';
import { FactsCard } from '@/components/tournament/FactsCard';
import { NoticeDetailModal, NoticePopup } from '@/components/tournament/NoticePopup';
import {
  EntryTiles,
  EventsCard,
  MyEntryBar,
  NoticesCard,
  PlayerSearchBar,
  SignupBar,
} from '@/components/tournament/detailCards';
import { RefundNote } from '@/components/tournament/RefundNote';
import { TopBar } from '@/components/tournament/TopBar';
import { SignupSnapshotNotice } from '@/components/tournament/SignupSnapshotNotice';
import {
  AppHeader,
  Block,
  colors,
  IconButton,
  Placeholder,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { share } from '@/lib/tournament/actions';
import { hasOwnEntry } from '@/lib/tournament/rules';
import { useNotices, useTournamentPage } from '@/lib/tournament/useTournamentPage';

/**
 * The labels of the first and last entries name what a press does, while the colour and icon show
 * the present state. Pressing calls togglePin in all three cases.
 */
const FOLLOW_LOOKS = {
  pinned: { icon: 'star', color: colors.star, label: '取消置顶' },
  followed: { icon: 'heart', color: colors.accent, label: '已关注，置顶赛事' },
  neither: { icon: 'heart-outline', color: colors.ink, label: '关注赛事' },
} as const;

export default function TournamentDetailScreen() {
  const id = num(useScreenParams().id);
  const { popupOpen, setPopupOpen, opened, setOpened, openFromPopup } = useNotices();
  // The notice hook is called first because this callback uses its setter. If the popup is opened
  // before the tournament has loaded, nothing appears until it has, since the popup is rendered in
  // the full page below.
  const { load, activeEntry, entryAwaited, followed, pinned, togglePin } = useTournamentPage(id, () =>
    setPopupOpen(true),
  );
  // Hooks must stay above the early return that follows, or their number would change between
  // renders once the data arrives, which React does not allow.
  const gutter = useBannerGutter();
  const tournament = load.data;

  if (!tournament) {
    return (
      <Screen header={<AppHeader back title="赛事详情" />}>
        <Placeholder
          load={load}
          loadingText="加载中"
          errorTitle="赛事不可用"
          empty={{ icon: 'trophy-outline', title: '赛事不可用' }}
        />
      </Screen>
    );
  }

  // Pinned is tested before followed, so a tournament that is both gets the star and the label for
  // unpinning.
  const actions = (
    <>
      <IconButton icon="share-social-outline" label="分享赛事" onPress={() => share(tournament)} />
      <IconButton
        {...FOLLOW_LOOKS[pinned ? 'pinned' : followed ? 'followed' : 'neither']}
        onPress={togglePin}
      />
    </>
  );

  // While the entry is awaited, an empty box holds room where the signup snapshot appears, which
  // limits how far the cards below shift. The detail modal follows opened alone, so it can show
  // whether or not the popup is visible.
  return (
    <Screen
      scroll
      contentStyle={styles.page}
      header={
        <TopBar title={tournament.title} right={actions}>
          <PlayerSearchBar tournament={tournament} />
        </TopBar>
      }
      footer={<SignupBar tournament={tournament} pinned={pinned} onTogglePin={togglePin} />}
    >
      <Banners tournament={tournament} />
      <View style={[styles.cards, { paddingHorizontal: gutter }]}>
        {activeEntry && <SignupSnapshotNotice entry={activeEntry} />}
        {entryAwaited && <View style={styles.notice} />}
        {hasOwnEntry(tournament) && <MyEntryBar />}
        <FactsCard tournament={tournament} />
        <EntryTiles tournament={tournament} />
        <EventsCard tournament={tournament} />
        {!!tournament.rulesText && (
          <Block title="竞赛规程">
            <Text style={styles.rules}>{tournament.rulesText}</Text>
          </Block>
        )}
        <NoticesCard tournament={tournament} onOpen={setOpened} onShowPopup={() => setPopupOpen(true)} />
        <RefundNote note={tournament.refundNote} />
      </View>
      <NoticePopup
        visible={popupOpen}
        notices={tournament.popupNotices}
        onClose={() => setPopupOpen(false)}
        onOpen={openFromPopup}
      />
      <NoticeDetailModal notice={opened} onClose={() => setOpened(null)} />
    </Screen>
  );
}

/**
 * The page has no side padding, so the banners can use the full width, and the cards get theirs
 * from the banner gutter instead. The 82 of notice is the height of the awaited-entry box, so
 * adjust it if the snapshot notice changes height.
 */
const styles = StyleSheet.create({
  page: { paddingHorizontal: 0, paddingTop: spacing.md },
  cards: { gap: spacing.md },
  notice: { height: 82 },
  rules: { ...textStyles.detailMuted, lineHeight: 22 },
});
