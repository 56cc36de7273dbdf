import type { StyleProp, ViewStyle } from 'react-native';
import { create } from 'zustand';

import { IconButton, type IconButtonProps } from './IconButton';

const DOUBLE_PRESS_MS = 400;

/** For all of them at once: the second half of a double press lands on that of the screen beneath. */
const useJustPressed = create(() => false);

interface BackButtonProps extends Pick<IconButtonProps, 'onPress' | 'size' | 'color' | 'hitSlop'> {
  style?: StyleProp<ViewStyle>;
}

export function BackButton({ onPress, size = 26, style, ...button }: BackButtonProps) {
  const justPressed = useJustPressed();

  function press() {
    useJustPressed.setState(true, true);
    setTimeout(() => useJustPressed.setState(false, true), DOUBLE_PRESS_MS);
    onPress();
  }

  return (
    <IconButton
      {...button}
      icon="chevron-back"
      label="返回"
      size={size}
      onPress={press}
      style={[style, justPressed && { pointerEvents: 'none' }]}
    />
  );
}
