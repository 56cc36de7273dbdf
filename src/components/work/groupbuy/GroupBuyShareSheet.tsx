import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Loading, Picture, Sheet, showAlert, spacing, textStyles } from '@/components/ui';
import { copyText } from '@/lib/device/clipboard';
import { useLoad } from '@/lib/load/useLoad';
import * as groupBuyApi from '@/lib/work/facades/groupBuyApi';
import { shareHint } from '@/lib/work/groupbuy/texts';
import type { GroupBuyShareTarget } from '@/lib/work/groupbuy/types';

import { ButtonRow } from './ButtonRow';

interface GroupBuyShareSheetProps {
  /** Null closes it. */
  target: GroupBuyShareTarget | null;
  onClose: () => void;
}

async function copy(path: string) {
  if (await copyText(path)) await showAlert('已复制', '小程序页面路径已复制');
  else await showAlert('复制失败', '请长按下面的路径手动复制');
}

export function GroupBuyShareSheet({ target, onClose }: GroupBuyShareSheetProps) {
  return target && <OpenSheet target={target} onClose={onClose} />;
}

function OpenSheet({ target, onClose }: GroupBuyShareSheetProps & { target: GroupBuyShareTarget }) {
  const { groupBuyId, stadiumId, leaderOrderId, title } = target;
  const [attempt, setAttempt] = useState(0);
  const { data: code, error } = useLoad(
    () => groupBuyApi.shareCode(groupBuyId, stadiumId, leaderOrderId),
    [groupBuyId, stadiumId, leaderOrderId, attempt],
    { reloadOnFocus: false, fallbackError: '生成二维码失败，请稍后重试' },
  );
  const path = `${code?.page}?${code?.scene}`;

  const footer = code ? (
    <ButtonRow>
      <Button fullWidth title="复制小程序路径" variant="outline" onPress={() => copy(path)} />
      <Button fullWidth title="确定" onPress={onClose} />
    </ButtonRow>
  ) : error ? (
    <Button fullWidth title="重新生成" onPress={() => setAttempt(attempt + 1)} />
  ) : undefined;

  return (
    <Sheet visible placement="center" title="分享二维码" onClose={onClose} footer={footer}>
      {code ? (
        <View style={styles.body}>
          <Picture uri={code.qr} alt="团购小程序码" contentFit="contain" style={styles.code} />
          <Text style={[textStyles.subtitle, styles.centred]}>{title}</Text>
          <Text style={[textStyles.captionMuted, styles.centred]}>{shareHint(leaderOrderId, code)}</Text>
          <Text selectable numberOfLines={2} style={[textStyles.captionFaint, styles.centred]}>
            {path}
          </Text>
        </View>
      ) : error ? (
        <ErrorLine text={error} />
      ) : (
        <Loading text="正在生成二维码…" />
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: spacing.sm },
  code: { width: 240, height: 240 },
  centred: { textAlign: 'center' },
});
