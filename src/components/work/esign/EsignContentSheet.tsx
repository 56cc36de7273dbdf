/*
 * Shows an HTML text in a centred sheet, with an optional note beneath it. The text is wrapped by
 * contentPage and handed to HtmlView; when it is missing or holds nothing but whitespace, a short
 * placeholder stands there instead.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { colors, Sheet, spacing, textStyles } from '@/components/ui';
import { HtmlView } from '@/lib/device/HtmlView';
import { contentPage } from '@/lib/work/esign/contentPage';

interface EsignContentSheetProps {
  visible: boolean;
  onClose: () => void;
  title: string;
  /** HTML. */
  content?: string;
  note?: string;
}

export function EsignContentSheet({ content = '', note, ...sheet }: EsignContentSheetProps) {
  // The page gets a fixed share of the window, recomputed when the window changes: a height of 800
  // gives Math.round(496), so 496.
  const { height } = useWindowDimensions();
  return (
    <Sheet {...sheet} placement="center" maxHeightRatio={0.92}>
      {content.trim() ? (
        <View style={[styles.page, { height: Math.round(height * 0.62) }]}>
          <HtmlView html={contentPage(content)} label="正文" />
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
