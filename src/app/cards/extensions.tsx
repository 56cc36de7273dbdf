/*
 * Lists the renewals of the member's cards, each with its old and new expiry day, its status and
 * any terms or refusal reason. One load fills the page, and each record becomes a panel that works
 * out its own texts. The page is for reading: a renewal that needs a signature gets a notice
 * saying where to sign, with no button here.
 */
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Card,
  colors,
  Icon,
  LoadFace,
  radius,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { listAllExtensions } from '@/lib/cards/extensionApi';
import { extensionTerms, extensionTint, refusalReason } from '@/lib/cards/extensions';
import type { CardExtension } from '@/lib/cards/types';
import { useLoad } from '@/lib/load/useLoad';

const TITLE = '卡续期';

function ExtensionsScreen() {
  // The loader takes no arguments and the dependency list is empty, so no route parameter or state
  // of this screen sets off another read.
  const load = useLoad(listAllExtensions, []);
  // The key joins both ids, so records from different stadiums can share an extensionId. Extension
  // 9 at stadiums 3 and 5 gives "3-9" and "5-9".
  return (
    <Screen scroll header={<AppHeader title={TITLE} back />}>
      <LoadFace
        load={load}
        empty={{
          icon: 'time-outline',
          title: '暂无续期记录',
          text: '会员卡到期前，门店可发起续期，记录会显示在这里',
        }}
      >
        {(extensions) =>
          extensions.map((extension) => (
            <ExtensionPanel key={`${extension.stadiumId}-${extension.extensionId}`} extension={extension} />
          ))
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, ExtensionsScreen);

/**
 * Optional texts are tested with a double negation. React Native does not accept a bare string
 * outside a Text, and this turns an empty one into false, which draws nothing.
 */
function ExtensionPanel({ extension }: { extension: CardExtension }) {
  const terms = extensionTerms(extension);
  const reason = refusalReason(extension);
  return (
    <Card padded style={styles.panel}>
      <View style={styles.row}>
        <Icon name="card-outline" size={18} color={colors.primary} />
        <Text numberOfLines={1} style={styles.name}>
          {extension.cardName}
        </Text>
        <Text style={[textStyles.label, { color: extensionTint(extension) }]}>{extension.statusText}</Text>
      </View>
      {!!extension.stadiumName && <Text style={textStyles.captionFaint}>{extension.stadiumName}</Text>}
      <View style={[styles.row, styles.dates]}>
        <Validity label="原有效期" day={extension.originalExpired} color={colors.ink} />
        <Icon name="arrow-forward" size={18} color={colors.inkTertiary} />
        <Validity label="延期至" day={extension.newExpired} color={colors.primary} />
      </View>
      {!!terms && <Text style={textStyles.detailMuted}>{terms}</Text>}
      {!!reason && <Text style={textStyles.detailMuted}>{`驳回原因：${reason}`}</Text>}
      {extension.needSign && (
        <View style={[styles.row, styles.notice]}>
          <Icon name="information-circle-outline" size={16} color={colors.accent} />
          <Text style={styles.noticeText}>该续期需电子合同签约，请在微信小程序中完成签署续费</Text>
        </View>
      )}
    </Card>
  );
}

/**
 * Both instances take equal flex, which keeps the arrow between them in the middle. The day stays
 * on one line, and its font shrinks when the column is narrow. A missing day becomes a dash, so
 * the label is not left without a value.
 */
function Validity({ label, day, color }: { label: string; day: string; color: string }) {
  return (
    <View style={styles.validity}>
      <Text style={textStyles.captionFaint}>{label}</Text>
      <Text numberOfLines={1} adjustsFontSizeToFit style={[textStyles.title, { color }]}>
        {day || '—'}
      </Text>
    </View>
  );
}

/**
 * The flex on name pushes the status text to the right edge and lets a long card name be cut off
 * before it. The row style is shared by the heading, the dates and the notice, which add their own
 * padding and background.
 */
const styles = StyleSheet.create({
  panel: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
  dates: { padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  validity: { flex: 1, alignItems: 'center', gap: 2 },
  notice: { padding: spacing.sm, borderRadius: radius.sm, backgroundColor: colors.accentSoft },
  noticeText: { ...textStyles.caption, flex: 1, color: colors.accent },
});
