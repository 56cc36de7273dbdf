import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { usePaneBack } from '@/lib/navigation/pane';
import { colors, radius, spacing } from '@/lib/theme/tokens';

import { IconButton } from './IconButton';

/** In place of a header, on a page that opens with a picture: they float over its upper corners. */
export function HeroButtons({ onShare }: { onShare?: () => void }) {
  const { canBack, back } = usePaneBack();
  const top = useSafeAreaInsets().top + 6;
  return (
    <>
      {canBack && (
        <IconButton
          icon="chevron-back"
          label="返回"
          color={colors.white}
          onPress={back}
          style={[styles.button, { top, left: spacing.md }]}
        />
      )}
      {onShare && (
        <IconButton
          icon="share-social-outline"
          label="分享"
          size={20}
          color={colors.white}
          onPress={onShare}
          style={[styles.button, { top, right: spacing.md }]}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    width: 36,
    height: 36,
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
});
