/*
 * Shows one membership card in full and lets the member activate or use it. A card is addressed by
 * its own id plus the stadium's, and both accompany the reads and the activation. Once the card is
 * loaded, a second read fetches the stores it is limited to, if there are any. Activation asks
 * first, then tells other screens and reloads this one. The sections below the facts each work
 * from the same loaded card.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { ContractSection, ExtensionSection, UsageSection } from '@/components/cards/detailSections';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  BottomBar,
  Button,
  colors,
  font,
  Icon,
  LoadFace,
  radius,
  Screen,
  SettingGroup,
  shadow,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { getCardDetail, openCard } from '@/lib/cards/api';
import { cardsChanged } from '@/lib/cards/changes';
import { CARD_FACE_STYLE } from '@/lib/cards/labels';
import { cardFacts, isTrainingCard } from '@/lib/cards/rules';
import type { MemberCardDetail } from '@/lib/cards/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getBusinessStores } from '@/lib/training/api';
import { useVenueName } from '@/lib/venue/useVenueName';

const TITLE = '会员卡详情';
/**
 * The const assertion keeps the icon as a literal type. As a plain string it would not fit a prop
 * that accepts known icon names.
 */
const MISSING = { icon: 'card-outline', title: '会员卡不存在或已失效' } as const;

function CardDetailScreen() {
  const { id, sid } = useScreenParams();
  const cardId = num(id);
  const stadiumId = num(sid);
  const stadiumName = useVenueName(stadiumId);

  // Read again on the way back from a booking, which the card may have paid for.
  const load = useLoad(() => getCardDetail(cardId, stadiumId), [cardId, stadiumId]);
  // False until the card has loaded and when its stadium list is empty, so the stores are not
  // requested in either case.
  const hasLimit = !!load.data?.stadiumIds.length;
  // Runs after the card, and the page does not wait for it: cardFacts gets an empty list until the
  // names arrive.
  const stores = useLoad(() => getBusinessStores(stadiumId), [stadiumId], { enabled: hasLimit });

  const action = useAction();
  // Nothing is sent until the member confirms, because opening the card starts its validity
  // period.
  const activate = () =>
    action.run({
      confirm: {
        title: '现在开卡？',
        message: '有效期将从今天开始计算。也可以先不激活：到首次使用或约定的开卡日期时，会自动开卡。',
        confirmText: '激活开卡',
      },
      // On success, cardsChanged makes the card list read again, since it reloads on that signal,
      // while the reload refreshes this page. The footer depends on needOpen, so it goes away once
      // the reloaded card no longer asks for opening.
      request: () => openCard(cardId, stadiumId),
      announces: cardsChanged,
      onMade: () => void showAlert('激活成功', '会员卡已开卡，有效期开始计算。'),
      onError: '激活失败',
      reload: load.reload,
    });

  // The footer sits outside LoadFace and tests the loaded data itself, so no activation button
  // shows before there is a card. An esignId of 0 means the contract section is left out.
  return (
    <Screen
      scroll
      header={<AppHeader title={TITLE} back />}
      contentStyle={styles.page}
      footer={
        load.data?.needOpen && (
          <BottomBar>
            <Button title="激活开卡" size="lg" loading={action.busy} onPress={activate} />
          </BottomBar>
        )
      }
    >
      <LoadFace load={load} empty={MISSING}>
        {(card) => (
          <>
            <Hero card={card} />
            <SettingGroup>
              {cardFacts(card, stores.data ?? []).map(({ label, value }) => (
                <View key={label} style={styles.fact}>
                  <Text style={textStyles.bodyMuted}>{label}</Text>
                  <Text style={styles.factValue}>{value}</Text>
                </View>
              ))}
            </SettingGroup>
            {card.esignId > 0 && <ContractSection card={card} stadiumId={stadiumId} />}
            <UsageSection card={card} stadiumId={stadiumId} stadiumName={stadiumName} />
            <ExtensionSection card={card} stadiumId={stadiumId} />
            <UseButton card={card} stadiumId={stadiumId} />
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * The same title goes to the sign-in wrapper and to the header inside.
 */
export default withSignIn(TITLE, CardDetailScreen);

/**
 * The fallback kind is both the printed text and the key into CARD_FACE_STYLE, so that table needs
 * an entry for it. Without the fallback, a card with no kind would fail on reading watermark.
 */
function Hero({ card }: { card: MemberCardDetail }) {
  const kind = card.kind || '会员卡';
  return (
    <View style={styles.hero}>
      <Icon name={CARD_FACE_STYLE[kind].watermark} size={150} color={colors.white} style={styles.watermark} />
      <Text style={styles.kind}>{kind}</Text>
      <Text style={styles.name}>{card.name}</Text>
      <Text style={styles.worth}>{card.worthText || '—'}</Text>
    </View>
  );
}

/**
 * Training cards lead to course booking and other cards to the venue page: at stadium 5 that is
 * /course/browse?sid=5 or /venue/5. While the card still has to be opened, the button takes the
 * soft variant, leaving the emphasis to the activation button in the footer.
 */
function UseButton({ card, stadiumId }: { card: MemberCardDetail; stadiumId: number }) {
  const [title, href] = isTrainingCard(card)
    ? ['去约课', `/course/browse?sid=${stadiumId}`]
    : ['去预约使用', `/venue/${stadiumId}`];
  return (
    <Button title={title} variant={card.needOpen ? 'soft' : 'primary'} onPress={() => router.push(href)} />
  );
}

/**
 * The watermark hangs over the corner by its negative offsets, and overflow on hero cuts off the
 * part outside the rounded card.
 */
const styles = StyleSheet.create({
  page: { gap: spacing.lg },
  hero: {
    overflow: 'hidden',
    gap: spacing.xs,
    padding: spacing.xl,
    borderRadius: radius.xl,
    backgroundColor: colors.primary,
    ...shadow.card,
  },
  watermark: { position: 'absolute', right: -22, bottom: -34, opacity: 0.12 },
  kind: { ...textStyles.caption, letterSpacing: 0.5, color: colors.primarySoft },
  name: { ...textStyles.headline, color: colors.white },
  worth: { ...textStyles.display, marginTop: spacing.xl, color: colors.white },
  fact: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: spacing.lg,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  factValue: { ...textStyles.body, flexShrink: 1, textAlign: 'right', fontWeight: font.weight.medium },
});
