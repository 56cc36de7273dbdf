import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text, View, type ScrollViewProps } from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import { usePaneBack } from '@/lib/navigation/pane';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, radius, spacing } from '@/lib/theme/tokens';

import { BackButton } from './BackButton';
import { IconButton } from './IconButton';
import { PageTitle } from './PageTitle';
import { reachesEdges, READABLE_WIDTH } from './readable';

const BAR_HEIGHT = 48;
/** How much of the picture is still visible when the bar appears. */
const PICTURE_LEFT = 56;
const FADE_MS = 120;

/** Whether a page was scrolled past its picture, whose height is this share of its width. */
export function useHero(ratio: number) {
  const height = Math.min(useSafeAreaFrame().width, READABLE_WIDTH) * ratio;
  const [isPast, setIsPast] = useState(false);
  const scroll: Pick<ScrollViewProps, 'onScroll' | 'scrollEventThrottle' | 'style'> = {
    style: reachesEdges,
    scrollEventThrottle: 50,
    onScroll: ({ nativeEvent }) => setIsPast(nativeEvent.contentOffset.y >= height - PICTURE_LEFT),
  };
  return { isPast, scroll };
}

interface HeroButtonsProps {
  title: string;
  /** From `useHero`, whose `scroll` goes to the scroll view. */
  isPast: boolean;
  onShare?: () => void;
}

/**
 * Replaces the header on a page that opens with a picture. The buttons float over the picture's corners, and later
 * stand in a bar.
 */
export function HeroButtons({ title, isPast, onShare }: HeroButtonsProps) {
  const { canBack, back } = usePaneBack();
  const inset = useSafeAreaInsets().top;
  const [opacity] = useState(() => new Animated.Value(0));
  // While the bar comes up, a press still belongs to what it is about to cover.
  const [isUp, setUp] = useState(false);
  useEffect(() => {
    Animated.timing(opacity, { toValue: Number(isPast), duration: FADE_MS, useNativeDriver: true }).start(
      () => setUp(isPast),
    );
  }, [opacity, isPast]);
  const color = isPast ? colors.ink : colors.white;
  const disc = [styles.button, { top: inset + 6 }, !isPast && styles.disc];

  return (
    <View style={[styles.area, { height: inset + BAR_HEIGHT }]}>
      <PageTitle text={title} />
      <Animated.View
        style={[styles.bar, { paddingTop: inset, opacity, pointerEvents: isPast && isUp ? 'auto' : 'none' }]}
      >
        {isPast && (
          <Text role="heading" numberOfLines={1} style={textStyles.heading}>
            {title}
          </Text>
        )}
      </Animated.View>
      {canBack && <BackButton size={22} color={color} onPress={back} style={[disc, styles.left]} />}
      {onShare && (
        <IconButton
          icon="share-social-outline"
          label="分享"
          size={20}
          color={color}
          onPress={onShare}
          style={[disc, styles.right]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
  bar: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 56,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  button: { position: 'absolute', width: 36, height: 36, borderRadius: radius.pill },
  disc: { backgroundColor: colors.overlay },
  left: { left: spacing.md },
  right: { right: spacing.md },
});
