/*
 * Shows one of several legal or informational texts, chosen by the route's type parameter. The
 * type is looked up in a map of titles and sections, and a miss falls back to the about page.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BrandLogo } from '@/components/shell/BrandLogo';
import { LegalText } from '@/components/shell/LegalText';
import { AppHeader, colors, radius, spacing, textStyles } from '@/components/ui';
import { APP_NAME, versionLabel } from '@/lib/legal/about';
import { ABOUT, CONSUMER_PROTECTION, MERCHANT_AGREEMENT, PRIVACY, TERMS } from '@/lib/legal/documents';
import { useScreenParams } from '@/lib/navigation/pane';

const ABOUT_PAGE = { title: '关于我们', sections: ABOUT };

/**
 * The keys are the values that links pass as type, so renaming one sends its links to the about
 * page. A Map also keeps inherited object names such as "constructor" from matching.
 */
const ARTICLES = new Map([
  ['terms', { title: '用户协议', sections: TERMS }],
  ['privacy', { title: '隐私政策', sections: PRIVACY }],
  ['merchant', { title: '商户入驻平台协议', sections: MERCHANT_AGREEMENT }],
  ['consumer', { title: '消费者权益保障措施说明', sections: CONSUMER_PROTECTION }],
]);

export default function ArticleScreen() {
  const { type = 'about' } = useScreenParams();
  // "about" has no entry in the map and arrives here through the fallback. An unknown type shows
  // the same text, but without the logo block, which is tied to the exact word "about".
  const { title, sections } = ARTICLES.get(type) ?? ABOUT_PAGE;

  return (
    <View style={styles.page}>
      <AppHeader title={title} back />
      <LegalText sections={sections} head={type === 'about' && <Brand />} />
    </View>
  );
}

function Brand() {
  return (
    <View style={styles.brand}>
      <BrandLogo size={88} style={styles.logo} />
      <Text style={textStyles.display}>{APP_NAME}</Text>
      <Text style={textStyles.bodyFaint}>运动，让生活更精彩</Text>
      <Text style={textStyles.captionFaint}>{versionLabel()}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.surface },
  brand: { alignItems: 'center', gap: spacing.xs, marginTop: spacing.md, marginBottom: spacing.xxl },
  logo: { borderRadius: radius.xl, marginBottom: spacing.sm },
});
