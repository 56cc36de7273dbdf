import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { Button, colors, font, Layer, radius, spacing, textStyles, useRailInsets } from '@/components/ui';
import { exitApp } from '@/lib/device/appRun';
import { APP_NAME } from '@/lib/legal/about';
import { acceptConsent, hasConsent } from '@/lib/startup/consent';

import { ConsentDocument, type ConsentDocumentTitle } from './ConsentDocument';

/** Lies over the whole app until the member has accepted its terms once. */
export function ConsentGate() {
  const rails = useRailInsets();
  const [visible, setVisible] = useState(false);
  const [reading, setReading] = useState<ConsentDocumentTitle | null>(null);

  useEffect(() => {
    void hasConsent().then((accepted) => setVisible(!accepted));
  }, []);

  async function accept() {
    await acceptConsent();
    setVisible(false);
  }

  const link = (title: ConsentDocumentTitle) => (
    <Text role="link" style={styles.link} onPress={() => setReading(title)}>
      《{title}》
    </Text>
  );

  return (
    <Layer visible={visible} label="用户协议与隐私政策" onClose={ignoreBackKey}>
      <View
        aria-hidden={reading !== null}
        style={[styles.backdrop, { paddingLeft: 28 + rails.left, paddingRight: 28 + rails.right }]}
      >
        <View style={styles.card}>
          <Text role="heading" style={styles.title}>
            欢迎使用{APP_NAME}
          </Text>
          <ScrollView style={styles.notice} contentContainerStyle={styles.paragraphs}>
            <Text style={styles.paragraph}>
              我们非常重视你的个人信息。在使用{APP_NAME}前，请仔细阅读{link('用户协议')}和{link('隐私政策')}。
            </Text>
            <Text style={styles.paragraph}>
              在你使用相应功能时，我们会处理：手机号（注册与登录）；你填写的姓名和手机号（报名、体验课、联系人、赛事报名、商户入驻）；证件号码（仅用于身份申请、赛事资格核验、商户实名认证）；位置（附近场馆与距离）；相机、相册和麦克风（拍摄上传、扫码、语音输入）；通知（消息提醒）。具体以隐私政策为准，你可以在“设置”中查阅，或申请注销账号。
            </Text>
            <Text style={styles.paragraph}>点击“同意并继续”即可开始使用；如不同意，将无法使用本应用。</Text>
          </ScrollView>
          <Button title="同意并继续" fullWidth onPress={accept} style={styles.accept} />
          <Pressable role="button" onPress={exitApp} style={styles.refuse}>
            <Text style={textStyles.bodyFaint}>不同意并退出</Text>
          </Pressable>
        </View>
      </View>
      {reading && <ConsentDocument title={reading} onClose={() => setReading(null)} />}
    </Layer>
  );
}

function ignoreBackKey() {}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: `${colors.ink}8C` },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '76%',
    padding: spacing.xxl,
    paddingBottom: spacing.sm,
    borderRadius: radius.xl,
    backgroundColor: colors.surface,
  },
  title: { ...textStyles.figure, textAlign: 'center' },
  notice: { flexGrow: 0, maxHeight: 300, marginVertical: spacing.lg },
  paragraphs: { gap: spacing.sm },
  paragraph: { ...textStyles.detailMuted, lineHeight: 21 },
  link: { color: colors.primary, fontWeight: font.weight.medium },
  accept: { height: 48 },
  refuse: { height: 44, marginTop: spacing.xs, alignItems: 'center', justifyContent: 'center' },
});
