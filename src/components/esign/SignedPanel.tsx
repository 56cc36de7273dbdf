import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { openLink } from '@/lib/device/openLink';
import { getEsignDownloadUrl } from '@/lib/esign/api';
import type { EsignDetail } from '@/lib/esign/types';
import { useAction } from '@/lib/load/useAction';

interface SignedPanelProps {
  contract: EsignDetail;
  stadiumId: number;
  /** Given when an order's payment waits for this contract. */
  onPay?: () => void;
}

async function openPdf(esignId: number, stadiumId: number): Promise<void> {
  const opened = await openLink(await getEsignDownloadUrl(esignId, stadiumId));
  if (!opened) throw new Error();
}

export function SignedPanel({ contract, stadiumId, onPay }: SignedPanelProps) {
  const { esignId, signTime, signUrl, sealUrl, pdfUrl } = contract;
  const download = useAction();

  return (
    <>
      <View style={styles.state}>
        <Icon name="checkmark-circle" color={colors.teal} />
        <Text style={textStyles.subtitle}>{signTime ? `合同已签署 · ${signTime}` : '合同已签署'}</Text>
      </View>
      {!!(signUrl || sealUrl) && (
        <View style={styles.marks}>
          {!!signUrl && <Mark label="乙方签名" uri={signUrl} />}
          {!!sealUrl && <Mark label="甲方公章" uri={sealUrl} />}
        </View>
      )}
      {onPay && <Button title="继续支付" size="lg" onPress={onPay} />}
      {!!pdfUrl && (
        <Button
          title={download.busy ? '正在准备下载…' : '下载/查看合同 PDF'}
          icon="download-outline"
          variant="soft"
          disabled={download.busy}
          onPress={() => download.run({ request: () => openPdf(esignId, stadiumId), onError: '下载失败' })}
        />
      )}
    </>
  );
}

function Mark({ label, uri }: { label: string; uri: string }) {
  return (
    <View style={styles.mark}>
      <Text style={textStyles.captionMuted}>{label}</Text>
      <Picture uri={uri} alt={label} contentFit="contain" cachePolicy="memory" style={styles.markPicture} />
    </View>
  );
}

const styles = StyleSheet.create({
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  marks: { flexDirection: 'row', justifyContent: 'center', gap: spacing.lg },
  mark: { alignItems: 'center', gap: 6 },
  markPicture: {
    width: 150,
    height: 80,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.sm,
    backgroundColor: colors.white,
  },
});
