/*
 * Shows the member's cards, split into usable and past ones, with ways to open or renew each. A
 * single load supplies all cards; the tab and section groupings are recomputed from it on each
 * render, so switching tabs fetches nothing. The load repeats when another screen signals that
 * cards changed. Opening a card goes through the pane, while renewal and the header links use the
 * main router.
 */
import { router, type Href } from 'expo-router';
import { Fragment, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { MemberCardFace } from '@/components/cards/MemberCardFace';
import { withSignIn } from '@/components/session/withSignIn';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  colors,
  font,
  HIT_SLOP_TEXT,
  Icon,
  type IconName,
  LoadFace,
  Pressable,
  readableColumn,
  Screen,
  Segmented,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { getMyCards } from '@/lib/cards/api';
import { cardsChanged } from '@/lib/cards/changes';
import { cardsByTab, cardSections, cardStoreId } from '@/lib/cards/rules';
import type { CardEntry } from '@/lib/cards/types';
import { useLoad } from '@/lib/load/useLoad';
import { usePaneNav, useSplitAutoOpen } from '@/lib/navigation/pane';
import { requireAuth } from '@/lib/session/authStore';

const TITLE = '我的会员卡';

/**
 * The keys define the tabs, since Tab is derived from them. The result of cardsByTab is indexed
 * with the same keys, so a new tab needs a list there as well.
 */
const EMPTY = {
  active: { title: '暂无可用的会员卡', text: '在俱乐部购卡后会自动显示在这里' },
  used: { title: '没有历史卡' },
};

type Tab = keyof typeof EMPTY;

/**
 * Serves both the press on a card and the automatic opening, so the two lead to the same page. The
 * detail screen reads id and sid back as numbers and needs both to find the card.
 */
const detailOf = (card: CardEntry): Href => ({
  pathname: '/cards/[id]',
  params: { id: String(card.cardId), sid: String(cardStoreId(card)) },
});

/**
 * Card type 8 from store 5 gives /venue/5?buyCardType=8. The card type is passed, not the card's
 * own id, because renewing means buying the same type again.
 */
const renewalOf = (card: CardEntry): Href => `/venue/${cardStoreId(card)}?buyCardType=${card.cardTypeId}`;

/**
 * The session check comes first and ends the function when it fails. A card with a falsy store id
 * has no venue page to go to, so the member is told to contact the store.
 */
function renew(card: CardEntry) {
  if (!requireAuth()) return;
  if (cardStoreId(card)) router.push(renewalOf(card));
  else void showAlert('续费暂不可用', '这张卡没有记录归属门店，请联系发卡门店帮你续费。');
}

function CardsScreen() {
  const nav = usePaneNav();
  const [tab, setTab] = useState<Tab>('active');
  // The detail screen announces cardsChanged after an activation, which brings this list up to
  // date.
  const load = useLoad(() => getMyCards(), [], { reloadOn: cardsChanged });
  // Before the first load finishes, an empty list stands in, so the grouping below needs no
  // special case.
  const cards = cardsByTab(load.data ?? []);
  const sections = cardSections(cards[tab]);
  // Offers the first usable card whichever tab is showing, and waits until loading has ended
  // because there is no card to offer before that.
  useSplitAutoOpen(cards.active[0] && detailOf(cards.active[0]), !load.loading);

  // The count joins the label once data exists: three usable cards turn it into "可用 3". The
  // history tab is added when there are past cards; with one tab left, the header shows a plain
  // label in place of the switch.
  const tabs: { value: Tab; label: string }[] = [
    { value: 'active', label: load.data ? `可用 ${cards.active.length}` : '可用' },
    ...(cards.used.length > 0 ? [{ value: 'used' as const, label: '历史卡' }] : []),
  ];

  const header = (
    <View style={styles.header}>
      <AppHeader title={TITLE} back borderless />
      <View style={styles.bar}>
        <View style={styles.switch}>
          {tabs.length > 1 ? (
            <Segmented options={tabs} value={tab} onChange={setTab} />
          ) : (
            <Text style={textStyles.label}>{tabs[0]?.label}</Text>
          )}
        </View>
        <BarLink icon="time-outline" label="卡续期" href="/cards/extensions" />
        <BarLink icon="hourglass-outline" label="候补" href="/alternate" />
      </View>
    </View>
  );

  // Emptiness is judged by the sections of the current tab, not by the loaded data, so a member
  // with past cards alone still sees the empty text for usable ones. Group headings are skipped
  // when there is a single section.
  return (
    <Screen scroll header={header} refreshing={load.refreshing} onRefresh={load.refresh}>
      <LoadFace
        load={load}
        isEmpty={() => sections.length === 0}
        empty={{ icon: 'card-outline', ...EMPTY[tab] }}
      >
        {() => (
          <>
            {sections.map((section) => (
              <Fragment key={section.group}>
                {sections.length > 1 && (
                  <Text
                    role="heading"
                    style={styles.section}
                  >{`${section.group} · ${section.cards.length}`}</Text>
                )}
                {section.cards.map((card) => (
                  <MemberCardFace
                    key={card.cardId}
                    card={card}
                    onPress={() => nav.push(detailOf(card))}
                    onRenew={() => renew(card)}
                  />
                ))}
              </Fragment>
            ))}
            <Text style={styles.tip}>续卡会直接购买同款卡，支付时可使用优惠券。</Text>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * The sign-in wrapper is the outer one, so the split view is part of what it guards.
 */
export default withSignIn(TITLE, withSplitView(CardsScreen));

function BarLink({ icon, label, href }: { icon: IconName; label: string; href: Href }) {
  return (
    <Pressable role="button" hitSlop={HIT_SLOP_TEXT} onPress={() => router.push(href)} style={styles.link}>
      <Icon name={icon} size={16} color={colors.inkSecondary} />
      <Text style={styles.linkText}>{label}</Text>
    </Pressable>
  );
}

/**
 * The automatic right margin on switch takes up the spare width and pushes the two links to the
 * far end of the bar.
 */
const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  bar: {
    ...readableColumn,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.lg,
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.md,
  },
  // As high as the switch, which is shown once the cards have loaded.
  switch: { width: 172, minHeight: 42, flexShrink: 1, justifyContent: 'center', marginRight: 'auto' },
  link: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  linkText: { ...textStyles.detailMuted, fontWeight: font.weight.medium },
  section: { ...textStyles.labelBold, marginLeft: spacing.xs, color: colors.inkSecondary },
  tip: { ...textStyles.captionFaint, marginTop: spacing.sm, textAlign: 'center' },
});
