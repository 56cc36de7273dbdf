import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { colors, Sheet, spacing, textStyles } from '@/components/ui';
import { HtmlView } from '@/lib/device/HtmlView';

interface EsignContentSheetProps {
  visible: boolean;
  onClose: () => void;
  title: string;
  /** HTML. */
  content?: string;
  note?: string;
}

const pageAround = (content: string) => `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>
  body { margin: 0; padding: 12px; font: 15px/1.7 system-ui, sans-serif; color: #2B2B2B; overflow-wrap: break-word }
  img { max-width: 100%; height: auto }
  table { max-width: 100% }
</style>
<body>${content}</body>`;

export function EsignContentSheet({ content = '', note, ...sheet }: EsignContentSheetProps) {
  const { height } = useWindowDimensions();
  return (
    <Sheet {...sheet} placement="center" maxHeightRatio={0.92}>
      {content.trim() ? (
        <View style={[styles.page, { height: Math.round(height * 0.62) }]}>
          <HtmlView html={pageAround(content)} label="正文" />
        </View>
      ) : (
        <Text style={styles.empty}>暂无正文</Text>
      )}
      {!!note && <Text style={textStyles.captionFaint}>{note}</Text>}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  empty: { ...textStyles.detailFaint, paddingVertical: spacing.xl, textAlign: 'center' },
});
