import { Pressable, StyleSheet, View, ActivityIndicator } from 'react-native';

import { colors, Icon, Picture, PillWrap, radius, RemoveBadge } from '@/components/ui';
import { MAX_CERTS } from '@/lib/identity/application';
import { useProofUpload } from '@/lib/identity/useProofUpload';

interface CertGridProps {
  urls: string[];
  /** Takes a function: pictures may be removed while others upload. */
  onChange: (update: (held: string[]) => string[]) => void;
}

export function CertGrid({ urls, onChange }: CertGridProps) {
  const { uploading, add } = useProofUpload('image', (uploaded) =>
    onChange((held) => [...held, ...uploaded].slice(0, MAX_CERTS)),
  );
  const pickCerts = () => add(MAX_CERTS - urls.length);

  return (
    <PillWrap>
      {urls.map((url) => (
        <View key={url}>
          <Picture uri={url} style={styles.tile} />
          <RemoveBadge
            label="移除图片"
            onPress={() => onChange((held) => held.filter((other) => other !== url))}
          />
        </View>
      ))}
      {urls.length < MAX_CERTS && (
        <Pressable
          role="button"
          aria-label="添加图片"
          disabled={uploading}
          onPress={pickCerts}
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
