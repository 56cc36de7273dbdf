import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, HIT_SLOP_TEXT, LoadFace, Pressable, spacing, textStyles } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';

import { LegalText } from './LegalText';

// Few members read them, so the texts stay out of the first screen's code.
const DOCUMENTS = {
  用户协议: async () => (await import('@/lib/legal/documents')).TERMS,
  隐私政策: async () => (await import('@/lib/legal/documents')).PRIVACY,
};

export type ConsentDocumentTitle = keyof typeof DOCUMENTS;

export function ConsentDocument({ title, onClose }: { title: ConsentDocumentTitle; onClose: () => void }) {
  const { top, left, right } = useSafeAreaInsets();
  const sections = useLoad(DOCUMENTS[title], [title]);

  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        styles.page,
        { paddingTop: top, paddingLeft: left, paddingRight: right },
      ]}
    >
      <View style={styles.head}>
        <Text role="heading" style={textStyles.heading}>
          {title}
        </Text>
        <Pressable role="button" hitSlop={HIT_SLOP_TEXT} onPress={onClose} style={styles.close}>
          <Text style={styles.closeText}>关闭</Text>
        </Pressable>
      </View>
      <LoadFace load={sections}>{(loaded) => <LegalText sections={loaded} />}</LoadFace>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.surface },
  head: {
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  close: { position: 'absolute', right: spacing.lg },
  closeText: { ...textStyles.body, color: colors.primary },
});
