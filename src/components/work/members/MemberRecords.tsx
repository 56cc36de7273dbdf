/*
 * Lists a member's cards and their use under three tabs. The first two are views of the same cards
 * query, one filtered and one sorted, while the third draws on the usage query and narrows it by a
 * kind chip. The lists are worked out whichever tab is open, because the tab labels show their
 * lengths. `Rows` decides what stands in for an empty list, and each query has its own retry line.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  Chip,
  ChipRow,
  colors,
  Empty,
  Loading,
  RetryLine,
  Segmented,
  spacing,
  textStyles,
} from '@/components/ui';
import { MemberCardRow } from '@/components/work/cards/MemberCardRow';
import { Pill, useToday } from '@/components/work/kit';
import { usePaneNav } from '@/lib/navigation/pane';
import { consumeTexts, purchaseTexts } from '@/lib/work/cards/cardTexts';
import { CARD_STATE } from '@/lib/work/cards/labels';
import type { CardConsumeLog, HistoryScope, WorkMemberCard } from '@/lib/work/cards/types';
import { cardHref } from '@/lib/work/members/links';
import type { MemberFile } from '@/lib/work/members/useMemberFile';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * A constant of its own because the filter below recognises it by identity, not by key.
 */
const ALL_USES = { key: 'all', label: '全部', none: '还没有使用记录' };

/**
 * Apart from `all`, a key must equal the `orderType` of the uses that its chip lets through.
 */
const USE_KINDS = [
  ALL_USES,
  { key: 'schedule', label: '上课记录', none: '还没有上课记录' },
  { key: 'space', label: '场地记录', none: '还没有场地记录' },
  { key: 'play', label: '约球记录', none: '还没有约球记录' },
];

/**
 * Either of the file's two queries, so counting and the empty states work alike for both.
 */
type Query = MemberFile['cards' | 'usage'];

/**
 * The dash means that the count is not known: before the first answer, and after an error even if
 * older data is at hand. A loaded empty list gives 0 instead.
 */
const counted = (title: string, { data, error }: Query, rows: unknown[]) =>
  `${title} ${data && !error ? rows.length : '—'}`;

/** A member's cards in use, all that they bought, and what the cards paid for. */
export function MemberRecords({ file, historyScope }: { file: MemberFile; historyScope: HistoryScope }) {
  const { cards, usage } = file;
  const portal = useWorkStore((s) => s.portal);
  const { push } = usePaneNav();
  const today = useToday();
  const [tab, setTab] = useState('cards');
  // Holds the whole kind, so its empty text comes along with it. It lives above the tabs, so the
  // chosen chip survives a switch to another tab and back.
  const [kind, setKind] = useState(ALL_USES);

  const inUse = cards.data?.filter(({ status }) => status === CARD_STATE.inUse) ?? [];
  // Copied first, since `sort` works in place and would reorder the query's own data. `b` is
  // compared with `a` to put the newest first, which relies on `createdAt` sorting correctly as
  // text.
  const bought = [...(cards.data ?? [])].sort((a, b) => b.createdAt.localeCompare(a.createdAt));
  // Drops the `card` order type before counting. The tab's label counts this list, so its number
  // does not move with the kind chip.
  const uses = usage.data?.filter(({ orderType }) => orderType !== 'card') ?? [];

  const opener =
    ({ id }: WorkMemberCard) =>
    () =>
      push(cardHref(portal, id, historyScope));

  // The cards error stands outside the tab conditions and shows on the third tab too, whose label
  // does not depend on it. The usage error shows only inside its own tab.
  return (
    <>
      <Segmented
        value={tab}
        onChange={setTab}
        options={[
          { value: 'cards', label: counted('会员卡', cards, inUse) },
          { value: 'bought', label: counted('购卡记录', cards, bought) },
          { value: 'uses', label: counted('使用记录', usage, uses) },
        ]}
      />
      {!!cards.error && <RetryLine error={cards.error} onRetry={cards.reload} />}
      {tab === 'cards' && (
        <Rows of={cards} none="没有使用中的会员卡">
          {inUse.map((card) => (
            <MemberCardRow key={card.id} item={card} onPress={opener(card)} />
          ))}
        </Rows>
      )}
      {tab === 'bought' && (
        <Rows of={cards} none="还没有购卡记录">
          {bought.map((card) => (
            <PurchaseRow key={card.id} card={card} onPress={opener(card)} />
          ))}
        </Rows>
      )}
      {tab === 'uses' && (
        <>
          <ChipRow>
            {USE_KINDS.map((one) => (
              <Chip
                key={one.key}
                size="sm"
                label={one.label}
                selected={one === kind}
                onPress={() => setKind(one)}
              />
            ))}
          </ChipRow>
          {!!usage.error && <RetryLine error={usage.error} onRetry={usage.reload} />}
          <Rows of={usage} none={kind.none}>
            {uses
              .filter(({ orderType }) => kind === ALL_USES || orderType === kind.key)
              .map((use) => (
                <UseRow key={use.id} use={use} today={today} />
              ))}
          </Rows>
        </>
      )}
    </>
  );
}

/**
 * Rows come first, so data already loaded stays on screen during a reload or after an error.
 * Without rows, an error leaves this blank because the retry line above reports it; otherwise it
 * is the spinner or the empty text. `children` must be an array, as its length is read.
 */
function Rows({ of: query, none, children }: { of: Query; none: string; children: ReactNode[] }) {
  if (children.length > 0 || query.error) return children;
  return query.loading ? <Loading /> : <Empty icon="card-outline" title={none} />;
}

/**
 * A void purchase gets a muted name and a struck amount. The void style comes last in the array,
 * so its colour wins over that for a gift or a paid card.
 */
function PurchaseRow({ card, onPress }: { card: WorkMemberCard; onPress?: () => void }) {
  const { isVoid, isGift, pill, amount, meta } = purchaseTexts(card);
  return (
    <Card padded onPress={onPress} style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.name, isVoid && styles.muted]}>
          {card.name}
        </Text>
        {pill && <Pill {...pill} />}
        <Text style={[styles.amount, isGift ? styles.gift : styles.paid, isVoid && styles.struck]}>
          {amount}
        </Text>
      </View>
      <Text style={styles.meta}>{meta}</Text>
    </Card>
  );
}

/**
 * `today` comes from the parent, so the rows are worded against the same day. A cancelled use has
 * both title and quantity struck through.
 */
function UseRow({ use, today }: { use: CardConsumeLog; today: Date }) {
  const { isCancelled, title, quantity, meta, time } = consumeTexts(use, today);
  return (
    <Card padded style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.name, isCancelled && styles.struck]}>
          {title}
        </Text>
        <Text style={[styles.amount, isCancelled && styles.struck]}>{quantity}</Text>
      </View>
      <Text style={styles.meta}>{meta}</Text>
      <Text style={textStyles.captionFaint}>{time}</Text>
    </Card>
  );
}

/**
 * The automatic margin pushes `amount` to the right edge, while `name` may shrink, so a long name
 * is cut short instead of driving the amount out.
 */
const styles = StyleSheet.create({
  card: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.subtitle, flexShrink: 1 },
  amount: { ...textStyles.title, marginLeft: 'auto' },
  meta: { ...textStyles.captionMuted, lineHeight: 17 },
  muted: { color: colors.inkSecondary },
  paid: { color: colors.accent },
  gift: { color: colors.teal },
  struck: { color: colors.inkTertiary, textDecorationLine: 'line-through' },
});
