/*
 * Shows uploaded certificate images as tiles that can be removed, followed by a tile for adding
 * more until MAX_CERTS is reached. The parent owns the list; picking and uploading go through the
 * upload prop.
 */
import { Pressable, StyleSheet, View, ActivityIndicator } from 'react-native';

import { colors, Icon, Picture, PillWrap, radius, RemoveBadge } from '@/components/ui';
import { MAX_CERTS } from '@/lib/identity/application';
import type { ProofUpload } from '@/lib/identity/useProofUpload';

interface CertGridProps {
  /**
   * Must hold no duplicates: the address is the key of a tile and also what onRemove gets to tell
   * which one to drop.
   */
  urls: string[];
  upload: ProofUpload;
  onRemove: (url: string) => void;
}

/**
 * The add call gets the number of places left, so with two free it is add(2). That number counts
 * finished images alone, which is why the tile is disabled while an upload runs.
 */
export function CertGrid({ urls, upload: { uploading, add }, onRemove }: CertGridProps) {
  return (
    <PillWrap>
      {urls.map((url, at) => (
        <View key={url}>
          <Picture uri={url} style={styles.tile} />
          <RemoveBadge label={`移除图片 ${at + 1}`} onPress={() => onRemove(url)} />
        </View>
      ))}
      {urls.length < MAX_CERTS && (
        <Pressable
          role="button"
          aria-label="添加图片"
          disabled={uploading}
          onPress={() => add(MAX_CERTS - urls.length)}
          style={[styles.tile, styles.add]}
        >
          {uploading ? (
            <ActivityIndicator color={colors.primary} />
          ) : (
            <Icon name="add" size={28} color={colors.inkTertiary} />
          )}
        </Pressable>
      )}
    </PillWrap>
  );
}

const styles = StyleSheet.create({
  tile: { width: 96, height: 96, borderRadius: radius.md },
  add: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.surfaceAlt },
});
