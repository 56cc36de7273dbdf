/*
 * Covers the screen with a page that holds a close button, the file's picture if it is an image,
 * and whatever the caller adds as children. It has no visibility flag of its own: the parent
 * mounts it to open it and must unmount it in onClose.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button, colors, Layer, LightStatusBar, Picture, spacing, useRailInsets } from '@/components/ui';
import type { EvidenceFile } from '@/lib/work/finance/evidence';

interface FileViewerProps {
  file: EvidenceFile;
  /**
   * The caller decides this, because callers use different tests for what counts as an image. When
   * false, only the button and the children appear.
   */
  isImage: boolean;
  closeTitle: string;
  /**
   * Switches the page to the ink background and mounts LightStatusBar along with it.
   */
  dark?: boolean;
  /**
   * Reached both from the close button and from the Layer itself.
   */
  onClose: () => void;
  /** Stands under the image, or in its place. */
  children?: ReactNode;
}

/** Shows one file over the whole screen, while it is mounted. */
export function FileViewer({ file, isImage, closeTitle, dark, onClose, children }: FileViewerProps) {
  const { top, bottom } = useSafeAreaInsets();
  const { left, right } = useRailInsets();
  // The insets are applied as padding on the page rather than as margins, so the background still
  // reaches the screen edges while the content keeps clear of them.
  return (
    <Layer animation="slide" label={file.name} onClose={onClose}>
      {dark && <LightStatusBar />}
      <View
        style={[
          styles.page,
          dark && styles.dark,
          { paddingTop: top, paddingBottom: bottom, paddingLeft: left, paddingRight: right },
        ]}
      >
        <View style={styles.content}>
          <Button variant="outline" title={closeTitle} onPress={onClose} />
          {isImage && (
            <Picture
              uri={file.url}
              alt={file.name}
              contentFit="contain"
              cachePolicy="memory"
              style={styles.image}
            />
          )}
          {children}
        </View>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.surface },
  dark: { backgroundColor: colors.ink },
  content: { flex: 1, gap: spacing.md, padding: spacing.lg },
  image: { flex: 1 },
});
