import { useEffect, useState, type ReactNode, type Ref } from 'react';
import {
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type ScrollViewInstance,
  type ScrollViewProps,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DISMISS_ON_DRAG, dismissKeyboard, useKeyboardHeight } from '@/lib/device/keyboard';
import { wentToLook } from '@/lib/dialog/alerts';
import { KeptContext } from '@/lib/load/useKept';
import { useLatest } from '@/lib/load/useLatest';
import { usePerKey } from '@/lib/load/usePerKey';
import { isWideWidth, SPLIT_SIDE_WIDTH } from '@/lib/navigation/wide';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, HIT_SLOP_TEXT, radius, spacing } from '@/lib/theme/tokens';

import { AboveBar } from './bottomInset';
import { useCompact } from './density';
import { IconButton } from './IconButton';
import { Backdrop, Layer } from './Layer';
import { useRailInsets } from './rails';
import { TypedContext, useHoldsTyped } from './typed';

interface SheetProps {
  visible: boolean;
  onClose: () => void;
  /** Set while a change is on its way. The sheet stays open for the answer, unless that takes too long. */
  sending?: boolean;
  title?: string;
  /** Stays in place above the scrolling body, even when a search leaves only a row or two. */
  header?: ReactNode;
  footer?: ReactNode;
  maxHeightRatio?: number;
  /** 'top' is a centred card whose head stays in place while its content changes. */
  placement?: 'bottom' | 'center' | 'top';
  /** False for what must not be closed by an accidental tap beside it. */
  closesOnBackdrop?: boolean;
  bodyRef?: Ref<ScrollViewInstance>;
  children?: ReactNode;
}

type Form = 'bottom' | 'side' | 'center';

/**
 * A bottom sheet on phones, a side panel on wide windows, or a centred card. It only asks to be closed: by its cross, the
 * back key, or a tap beside it unless something was typed in it.
 */
export function Sheet({
  visible,
  onClose,
  sending = false,
  title,
  header,
  footer,
  maxHeightRatio = 0.8,
  placement = 'bottom',
  closesOnBackdrop = true,
  bodyRef,
  children,
}: SheetProps) {
  const compact = useCompact();
  const insets = useSafeAreaInsets();
  const rails = useRailInsets();
  const usableWidth = useWindowDimensions().width - rails.left - rails.right;
  const keyboard = useKeyboardHeight(visible);
  const hangs = useHangs(sending);
  const close = () => (!sending || hangs) && onClose();
  const { note, holdsTyped } = useHoldsTyped(visible);
  const kept = usePerKey([visible], () => new Map<string, unknown>());
  // After a lost reply the user goes to look whether a change was made. What they look for may be right below this
  // sheet.
  const onLook = useLatest(() => visible && onClose());
  useEffect(() => wentToLook.listen(onLook), [onLook]);

  function pressBeside() {
    if (holdsTyped()) dismissKeyboard();
    else if (closesOnBackdrop) close();
  }

  const form: Form = placement !== 'bottom' ? 'center' : isWideWidth(usableWidth) ? 'side' : 'bottom';
  const hasFooter = !!footer;
  const padding = compact ? spacing.lg : spacing.xl;
  const sides = { paddingHorizontal: padding };
  // Android measures the keyboard from the top of the navigation area, under which the layer reaches.
  const bottom = keyboard + insets.bottom;
  const maxHeight = `${maxHeightRatio * 100}%` as const;

  // The forms differ only in their styles, so that turning the device keeps what was typed into the sheet.
  const frames: Record<Form, { area: ViewStyle; panel: ViewStyle }> = {
    bottom: {
      area: { marginBottom: keyboard ? bottom : 0, justifyContent: 'flex-end' },
      panel: {
        maxHeight,
        paddingLeft: rails.left,
        paddingRight: rails.right,
        paddingBottom: spacing.sm + (keyboard ? 0 : insets.bottom),
      },
    },
    side: {
      area: { marginLeft: rails.left, marginRight: rails.right, alignItems: 'flex-end' },
      panel: { paddingTop: insets.top + spacing.sm, paddingBottom: bottom + spacing.sm },
    },
    center: {
      area: {
        marginTop: insets.top + spacing.md,
        marginBottom: bottom + spacing.md,
        marginLeft: rails.left + spacing.xl,
        marginRight: rails.right + spacing.xl,
        alignItems: 'center',
        justifyContent: placement === 'top' ? 'flex-start' : 'center',
      },
      panel: {
        maxHeight: keyboard ? '100%' : maxHeight,
        borderRadius: compact ? radius.lg : radius.xl,
        paddingTop: title ? spacing.xs : spacing.md,
        paddingBottom: hasFooter ? padding : spacing.xs,
      },
    },
  };

  return (
    <Layer visible={visible} animation={form === 'bottom' ? 'slide' : 'fade'} label={title} onClose={close}>
      <Backdrop onPress={pressBeside} />
      <View style={[styles.area, frames[form].area]}>
        <View style={[styles.panel, styles[form], frames[form].panel]}>
          {form === 'bottom' && <View style={styles.handle} />}
          {!!title && (
            <View style={[styles.titleBar, { minHeight: compact ? 44 : 56, marginHorizontal: padding }]}>
              <Text role="heading" style={styles.title}>
                {title}
              </Text>
              <IconButton
                icon="close"
                label="关闭弹窗"
                color={colors.inkSecondary}
                hitSlop={HIT_SLOP_TEXT}
                onPress={close}
                style={styles.close}
              />
            </View>
          )}
          {!!header && <View style={[styles.header, sides]}>{header}</View>}
          <Body
            steady={!!header}
            ref={bodyRef}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode={DISMISS_ON_DRAG}
            style={styles.body}
            contentContainerStyle={[styles.content, sides]}
          >
            <AboveBar>
              <TypedContext value={note}>
                <KeptContext value={kept}>{children}</KeptContext>
              </TypedContext>
            </AboveBar>
          </Body>
          {hangs && (
            <Text aria-live="polite" style={[styles.hanging, sides]}>
              还在等待答复。可以先关闭，稍后回来查看结果。
            </Text>
          )}
          {hasFooter && <View style={[styles.footer, sides]}>{footer}</View>}
        </View>
      </View>
    </Layer>
  );
}

const HANGS_AFTER_MS = 4000;

function useHangs(sending: boolean): boolean {
  const [hangs, setHangs] = useState(false);
  useEffect(() => {
    if (!sending) return;
    const timer = setTimeout(() => setHangs(true), HANGS_AFTER_MS);
    return () => {
      clearTimeout(timer);
      setHangs(false);
    };
  }, [sending]);
  return hangs;
}

interface BodyProps extends ScrollViewProps {
  ref?: Ref<ScrollViewInstance>;
  /** Grows with its content, but does not shrink with it. */
  steady: boolean;
}

function Body({ steady, style, ...body }: BodyProps) {
  const [tallest, setTallest] = useState(0);
  return (
    <ScrollView
      {...body}
      onContentSizeChange={(_, height) => steady && setTallest(Math.max(tallest, height))}
      style={[style, steady && tallest > 0 && { height: tallest }]}
    />
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, pointerEvents: 'box-none' },
  panel: { backgroundColor: colors.surface },
  bottom: { borderTopLeftRadius: radius.xxl, borderTopRightRadius: radius.xxl },
  side: {
    flex: 1,
    width: SPLIT_SIDE_WIDTH + 40,
    borderTopLeftRadius: radius.xxl,
    borderBottomLeftRadius: radius.xxl,
  },
  center: { width: '100%', maxWidth: 420, overflow: 'hidden' },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 5,
    marginTop: spacing.sm,
    borderRadius: 3,
    backgroundColor: colors.borderStrong,
  },
  titleBar: { justifyContent: 'center', paddingHorizontal: 44, paddingVertical: spacing.sm },
  title: { ...textStyles.heading, lineHeight: 24, textAlign: 'center' },
  close: { position: 'absolute', right: -spacing.sm },
  header: { paddingBottom: spacing.sm },
  body: { flexGrow: 0, flexShrink: 1 },
  content: { paddingTop: spacing.xs, paddingBottom: spacing.md },
  hanging: { ...textStyles.detailMuted, paddingVertical: spacing.sm, textAlign: 'center' },
  footer: { paddingTop: spacing.md, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
});
