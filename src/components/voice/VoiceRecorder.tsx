/*
 * Turns a finger held on a button into calls on a talk session: press on touch, move with the
 * finger's place, release when it lifts, and cancel when the touch is taken away. The component
 * keeps one session for its lifetime and follows its phase through the store, which brings up the
 * overlay during a hold. The same disc goes to the session with each move and to the overlay, so
 * the zones that are drawn and those that are tested rest on the same measures.
 */
import { useNavigation } from 'expo-router';
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type GestureResponderEvent } from 'react-native';
import { useStore } from 'zustand';

import { colors, radius, textStyles } from '@/components/ui';
import { sendDisc } from '@/lib/voice/rules';
import { TalkSession, type VoiceHandlers } from '@/lib/voice/TalkSession';

import { OverlayLayer } from './OverlayLayer';
import { RecordingOverlay } from './RecordingOverlay';

interface VoiceRecorderProps extends VoiceHandlers {
  /** A recording that already runs finishes as usual. */
  disabled?: boolean;
  /**
   * An empty label counts as none and gives the default caption.
   */
  label?: string;
}

/** Hold to talk; slide up to the left to cancel, or to the right to send the words as text. Fills its row. */
export function VoiceRecorder({ disabled = false, label, ...handlers }: VoiceRecorderProps) {
  const { width, height } = useWindowDimensions();
  const button = useRef<ComponentRef<typeof View>>(null);
  // Null until a press has measured the button. Before that the disc is placed as if the button
  // began 96 above the window's lower edge, at 704 for a height of 800.
  const [buttonTop, setButtonTop] = useState<number | null>(null);
  // The function form builds the session once; a plain new TalkSession() here would make another
  // on each render.
  const [session] = useState(() => new TalkSession());
  // Selects the phase alone, so new levels and seconds do not draw the button again.
  const phase = useStore(session.store, (state) => state.phase);

  // Has no dependency list on purpose: handlers is a new object on each render, and the session
  // must call the latest ones.
  useEffect(() => session.handTo(handlers));
  useEffect(() => () => session.abandon(), [session]);
  useSwipeBackOff(phase !== 'idle');

  const disc = sendDisc(width, buttonTop ?? height - 96);
  const holding = phase === 'holding';
  const idleCaption = label || '按住 说话';
  // Only refuses new touches. A touch already held still gets its moves and its release after
  // disabled turns true.
  const wantsTouch = () => !disabled;

  // Measures at each press, since the button may have moved since the last one. The answer comes
  // through a callback, and the session starts without waiting for it.
  function press() {
    button.current?.measureInWindow((_x, top, _width, buttonHeight) => {
      // A zero or negative measurement is dropped, and the last good place stays in use.
      if (top > 0 && buttonHeight > 0) setButtonTop(top);
    });
    if (!disabled) session.press();
    // Keeps Android's own views, such as a scrolling list, from taking the touch.
    return true;
  }

  return (
    <>
      <View
        ref={button}
        accessible
        role="button"
        aria-label={idleCaption}
        aria-disabled={disabled}
        onStartShouldSetResponderCapture={wantsTouch}
        onStartShouldSetResponder={wantsTouch}
        onMoveShouldSetResponder={wantsTouch}
        onResponderTerminationRequest={() => false}
        onResponderGrant={press}
        onResponderMove={({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
          session.move(pageX, pageY, disc)
        }
        onResponderRelease={() => session.release()}
        onResponderTerminate={() => session.cancel()}
        style={[styles.button, holding && styles.held, disabled && styles.disabled]}
      >
        <Text style={styles.caption}>{holding ? '松开 结束' : idleCaption}</Text>
      </View>
      <OverlayLayer visible={holding} label="正在录音">
        <RecordingOverlay session={session} disc={disc} textOnly={handlers.textOnly ?? false} />
      </OverlayLayer>
    </>
  );
}

/** While somebody slides towards cancel or convert, the swipe must not leave the screen. */
function useSwipeBackOff(off: boolean) {
  const navigation = useNavigation();
  useEffect(() => {
    if (!off) return;
    // Sets the option on this screen and on the parent navigator, if there is one, as either may
    // own the swipe.
    function allow(gestureEnabled: boolean) {
      navigation.setOptions({ gestureEnabled });
      navigation.getParent()?.setOptions({ gestureEnabled });
    }
    allow(false);
    // Runs when the phase is idle again and also on unmount, so the swipe does not stay switched
    // off.
    return () => allow(true);
  }, [navigation, off]);
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    height: 40,
    minHeight: 40,
    maxHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
    cursor: 'pointer',
    touchAction: 'none',
    userSelect: 'none',
  },
  held: { backgroundColor: colors.inkDisabled },
  disabled: { opacity: 0.5 },
  caption: textStyles.subtitle,
});
