/*
 * Draws tournament images through FallbackImage, each with a substitute from the app itself: a
 * bundled poster chosen by sport, or a trophy icon.
 */
import { Image, StyleSheet, View } from 'react-native';

import { colors, FallbackImage, Icon, radius } from '@/components/ui';
import { TENNIS } from '@/lib/tournament/organizeForm';

/**
 * The paths are written out because the bundler resolves require at build time and can't follow a
 * path put together from a sport's name.
 */
const DEFAULT_POSTERS = {
  tennis: require('../../../assets/images/tournament/tennis.jpg'),
  general: require('../../../assets/images/tournament/general.jpg'),
};

/** The tournament's own poster, else its sport's. */
export function Poster({ uri, sportId, width }: { uri: string; sportId: number; width: number }) {
  // Shared by the picture and its fallback, so switching between them doesn't move the layout.
  const frame = [styles.poster, { width }];
  // Any sport other than tennis gets the general picture.
  const standard = sportId === TENNIS ? DEFAULT_POSTERS.tennis : DEFAULT_POSTERS.general;
  return (
    <FallbackImage
      sources={[uri]}
      style={frame}
      fallback={<Image aria-hidden source={standard} style={frame} />}
    />
  );
}

export function SmallCover({ uri }: { uri: string }) {
  const trophy = (
    <View style={styles.small}>
      <Icon name="trophy-outline" size={26} color={colors.inkTertiary} />
    </View>
  );
  return <FallbackImage sources={[uri]} style={styles.small} fallback={trophy} />;
}

const styles = StyleSheet.create({
  poster: { height: 120, borderRadius: radius.md, backgroundColor: colors.surfaceAlt },
  small: {
    width: 72,
    height: 90,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
  },
});
