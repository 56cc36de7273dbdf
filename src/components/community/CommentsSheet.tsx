import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  AboveBar,
  Backdrop,
  colors,
  IconButton,
  Layer,
  radius,
  readableColumn,
  spacing,
  textStyles,
  useRailInsets,
} from '@/components/ui';
import { commentsTitle } from '@/lib/community/labels';
import { dismissKeyboard, useKeyboardHeight } from '@/lib/device/keyboard';
import { usePerKey } from '@/lib/load/usePerKey';

import { CommentsPanel, createTypedText } from './CommentsPanel';

interface CommentsSheetProps {
  postId: number;
  visible: boolean;
  /** Opens with the cursor in the input. */
  writing?: boolean;
  onClose: () => void;
  count: number;
  onCount?: (count: number) => void;
}

export function CommentsSheet({ postId, visible, writing, onClose, count, onCount }: CommentsSheetProps) {
  const windowHeight = useWindowDimensions().height;
  const insets = useSafeAreaInsets();
  const rails = useRailInsets();
  const keyboard = useKeyboardHeight(visible);
  const [total, setTotal] = useState(count);
  // Kept here, because the panel is closed while a guest signs in to send the text.
  const typed = usePerKey([visible], createTypedText);

  // Android measures the keyboard from the top of the navigation area, under which the layer reaches.
  const marginBottom = keyboard && keyboard + insets.bottom;
  const height = Math.min(
    Math.round(0.78 * windowHeight),
    windowHeight - marginBottom - insets.top - spacing.md,
  );

  const pressBeside = () => (typed.getState().trim() ? dismissKeyboard() : onClose());

  return (
    <Layer visible={visible} animation="slide" label="评论" onClose={onClose}>
      <Backdrop onPress={pressBeside} />
      <View
        style={[styles.sheet, { height, marginBottom, paddingLeft: rails.left, paddingRight: rails.right }]}
      >
        <View style={styles.handle} />
        <View style={styles.header}>
          <Text role="heading" style={textStyles.title}>
            {total > 0 ? commentsTitle(total) : '评论'}
          </Text>
          <IconButton
            icon="close"
            label="关闭弹窗"
            color={colors.inkSecondary}
            onPress={onClose}
            style={styles.close}
          />
        </View>
        <AboveBar>
          <CommentsPanel
            postId={postId}
            active={visible}
            autoFocus={writing}
            count={count}
            onCount={onCount}
            onTotal={setTotal}
            typed={typed}
            bottomInset={keyboard ? 0 : insets.bottom}
          />
        </AboveBar>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  sheet: {
    ...readableColumn,
    marginTop: 'auto',
    borderTopLeftRadius: radius.xxl,
    borderTopRightRadius: radius.xxl,
    backgroundColor: colors.surface,
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 5,
    marginTop: spacing.sm,
    borderRadius: radius.pill,
    backgroundColor: colors.borderStrong,
  },
  header: { height: 52, alignItems: 'center', justifyContent: 'center' },
  close: { position: 'absolute', right: spacing.md },
});
