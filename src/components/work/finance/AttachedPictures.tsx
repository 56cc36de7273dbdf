/*
 * Draws a wrapping row of thumbnails and a full-screen viewer for the one that was pressed. The
 * list belongs to the parent: removal hands a new array to onChange and keeps no copy here. The
 * only state held here is the URL being viewed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Button, colors, Picture, radius, spacing } from '@/components/ui';

import { FileViewer } from './FileViewer';

interface AttachedPicturesProps {
  urls: readonly string[];
  /** Without it the pictures can only be looked at. */
  onChange?: (urls: string[]) => void;
  /**
   * Blocks the remove buttons only; the pictures can still be opened.
   */
  disabled?: boolean;
}

/** Pictures that go with a record, each to be opened or taken away again. */
export function AttachedPictures({ urls, onChange, disabled }: AttachedPicturesProps) {
  // Holds the URL and not an index, so the viewer keeps its picture even if the list changes
  // underneath.
  const [opened, setOpened] = useState('');
  // Removal goes by position, so of two equal URLs only the pressed one leaves. The key joins the
  // index to the last 40 characters of the URL, which keeps equal URLs apart without using a long
  // inline image as a key.
  return (
    <>
      {urls.length > 0 && (
        <View style={styles.row}>
          {urls.map((url, index) => (
            <View key={`${index}:${url.slice(-40)}`} style={styles.item}>
              <Pressable role="button" aria-label={`查看附件 ${index + 1}`} onPress={() => setOpened(url)}>
                <Picture uri={url} alt="" style={styles.thumbnail} />
              </Pressable>
              {onChange && (
                <Button
                  title="移除"
                  variant="outline"
                  size="sm"
                  disabled={disabled}
                  onPress={() => onChange(urls.filter((_, other) => other !== index))}
                />
              )}
            </View>
          ))}
        </View>
      )}
      {!!opened && (
        <FileViewer
          dark
          isImage
          file={{ name: '附件预览', url: opened }}
          closeTitle="关闭预览"
          onClose={() => setOpened('')}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  item: { gap: spacing.xs },
  thumbnail: { width: 72, height: 72, borderRadius: radius.sm, backgroundColor: colors.surfaceAlt },
});
