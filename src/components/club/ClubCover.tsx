/*
 * Frames a club's picture, trying the sources that picturesOf gives and falling back to a building
 * icon.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, FallbackImage, Icon } from '@/components/ui';
import { picturesOf } from '@/lib/club/rules';
import type { Club } from '@/lib/club/types';

/** A logo is shown whole on white; a photo fills the frame. */
export function ClubCover({ club, style }: { club: Partial<Club> | undefined; style: StyleProp<ViewStyle> }) {
  // The choice rests on club.cover: when it is set, the picture is contained on white, otherwise
  // it fills the frame. The caller's style comes last, so it sets the size and can override the
  // frame.
  return (
    <View style={[styles.frame, style]}>
      <FallbackImage
        sources={picturesOf(club)}
        contentFit={club?.cover ? 'contain' : 'cover'}
        fallback={<Icon name="business-outline" size={28} color={colors.inkDisabled} />}
        style={[styles.picture, !!club?.cover && styles.onWhite]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: colors.surfaceAlt,
  },
  picture: { width: '100%', height: '100%' },
  onWhite: { backgroundColor: colors.white },
});
