/*
 * The bar at the bottom of a venue's page: favourite, share, chat, phone and one large button.
 * What the large button does depends on whether the loaded detail offers any service: it books, or
 * it calls the venue when there is nothing to book. Actions that need the detail are disabled
 * until it is there, while sharing and the large button work from the start.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text } from 'react-native';

import { BarAction, BottomBar, colors, radius, showAlert, spacing, textStyles } from '@/components/ui';
import { handOverChat } from '@/lib/chat/target';
import { dial } from '@/lib/device/dial';
import { yuan } from '@/lib/format/money';
import { requireAuth } from '@/lib/session/authStore';
import { offeredServices } from '@/lib/venue/rules';
import type { StadiumDetail } from '@/lib/venue/types';

interface VenueBarProps {
  /**
   * With 0 the large button has no price line.
   */
  minPrice: number;
  /** Null until it has loaded. */
  detail: StadiumDetail | null;
  onToggleFav: () => void;
  onShare: () => void;
  onBook: () => void;
}

export function VenueBar({ minPrice, detail, onToggleFav, onShare, onBook }: VenueBarProps) {
  const favorite = detail?.isFollowed;
  // Stays false while the detail is null, so the large button starts out as the booking one. Once
  // true, the small phone action disappears, because the large button now makes the same call.
  const sellsNothing = detail !== null && offeredServices(detail).length === 0;

  // The order matters: a signed-out visitor is stopped at requireAuth and does not get the alert
  // about the business. A missing or zero businessId ends in that alert. Otherwise handOverChat
  // returns the route to push.
  function openChat() {
    if (!requireAuth()) return;
    if (!detail?.businessId) return void showAlert('提示', '该商家暂不可联系');
    router.push(
      handOverChat({ role: 'business', businessId: detail.businessId, stadiumId: detail.id }, detail.name),
    );
  }

  // Shared by the small phone action and the large button. An empty or missing number gives an
  // alert instead of a dial.
  const call = () => (detail?.phone ? dial(detail.phone) : showAlert('提示', '暂无联系电话'));

  return (
    <BottomBar row style={styles.bar}>
      <BarAction
        label="收藏"
        spoken={favorite ? '取消收藏' : undefined}
        icon={favorite ? 'heart' : 'heart-outline'}
        tint={favorite ? colors.accent : undefined}
        disabled={!detail}
        onPress={onToggleFav}
      />
      <BarAction label="分享" icon="share-social-outline" onPress={onShare} />
      <BarAction label="咨询" icon="chatbubble-ellipses-outline" disabled={!detail} onPress={openChat} />
      {!sellsNothing && <BarAction label="电话" icon="call-outline" disabled={!detail} onPress={call} />}
      <Pressable
        role="button"
        onPress={sellsNothing ? call : onBook}
        style={({ pressed }) => [styles.book, pressed && styles.pressed]}
      >
        <Text style={styles.bookLabel}>{sellsNothing ? '电话预订' : '立即预订'}</Text>
        {minPrice !== 0 && <Text style={styles.bookPrice}>{`${yuan(minPrice)}起`}</Text>}
      </Pressable>
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  // On a zoomed page with too little space beside the others, the button gets a line of its own.
  bar: {
    flexWrap: 'wrap',
    gap: 0,
    paddingLeft: spacing.sm,
    paddingRight: spacing.md,
    paddingVertical: spacing.sm,
  },
  book: {
    flex: 1,
    minWidth: 90,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginLeft: spacing.sm,
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
  pressed: { opacity: 0.85 },
  bookLabel: { ...textStyles.title, color: colors.white },
  bookPrice: { ...textStyles.micro, color: colors.white },
});
