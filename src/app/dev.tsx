/*
 * Shows developers which build and update the app is running, how sharing to WeChat is set up, and
 * which updates this device has recorded. Most of it is read during render; the first-seen time
 * and the history are loaded. The one action sends a test card, waits a moment and then reads the
 * outcome back into the page.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { UpdateHistoryItem } from '@/components/shell/UpdateHistoryItem';
import { AppHeader, colors, font, Screen, SettingGroup, spacing, textStyles } from '@/components/ui';
import { API_BASE } from '@/lib/http/apiBase';
import { versionLabel } from '@/lib/legal/about';
import { sleep } from '@/lib/load/sleep';
import { useLoad } from '@/lib/load/useLoad';
import { settings } from '@/lib/settings';
import { lastMiniShareResult } from '@/lib/share/presentShare';
import { shareStadium } from '@/lib/share/shares';
import { fmt, shareOutcomeText } from '@/lib/startup/labels';
import { currentUpdate, getCurrentFirstSeen, getUpdateHistory } from '@/lib/startup/updateHistory';
import {
  nativeMiniShareSupported,
  wechatShareEnabled,
  WX_MINIPROGRAM_USERNAME,
} from '@/lib/wechat/availability';

/** The time to choose where the card goes, before the outcome is read. */
const SHARE_CHOICE_MS = 2500;

export default function DevScreen() {
  // The first-seen time is loaded and is still undefined on the first render, so the update's
  // facts are worked out again once it arrives.
  const update = currentUpdate(useLoad(getCurrentFirstSeen, []).data);
  // Undefined until loaded, which is different from an empty list. The note about no records
  // compares the length with zero, so it does not flash up while the history is still being read.
  const history = useLoad(getUpdateHistory, []).data;
  // The function itself is passed, not its result, so React calls it once on mount. A share made
  // before this page was opened is therefore shown at once.
  const [lastShare, setLastShare] = useState(lastMiniShareResult);

  // The outcome is read once, 2.5 seconds after the share starts. A choice made after four seconds
  // is missed by this reading and shows up on the next test or when the page is opened again.
  async function sendTestCard() {
    shareStadium(settings.shareTestVenueId, '小程序卡片自检', settings.shareTestCover);
    await sleep(SHARE_CHOICE_MS);
    setLastShare(lastMiniShareResult());
  }

  // `||` is used where an empty string also counts as missing, as with the mini program's name and
  // the last path; `??` replaces just null and undefined. The rows marked `code` are identifiers,
  // an address and a path, set in a fixed-width font.
  return (
    <Screen scroll header={<AppHeader title="开发者选项" back />}>
      <SettingGroup title="当前版本">
        <Fact label="应用版本" value={versionLabel()} />
        <Fact label="运行来源" value={update.isEmbedded ? '内置版本（App Store 包）' : 'OTA 热更新'} />
        <Fact label="更新发布时间" value={fmt(update.createdAt)} />
        <Fact label="本机首次运行" value={fmt(update.firstSeenAt)} />
        <Fact label="Runtime 版本" value={update.runtimeVersion ?? '—'} />
        <Fact label="Channel" value={update.channel ?? '—'} />
        <Fact label="后端" value={API_BASE} code />
        <Fact label="更新 ID" value={update.updateId ?? '（内置包）'} code />
      </SettingGroup>
      <Text style={styles.hint}>
        “更新发布时间”是这个热更新被推送上线的确切时间；“本机首次运行”是你这台手机第一次跑到它的时间。
      </Text>

      <SettingGroup title="微信小程序卡片分享">
        <Fact label="微信分享可用" value={wechatShareEnabled() ? '是' : '否（未装微信/非原生）'} />
        <Fact label="小程序原始ID" value={WX_MINIPROGRAM_USERNAME || '（留空=已关闭）'} code />
        <Fact label="原生支持小程序卡" value={nativeMiniShareSupported() ? '是' : '否（需重新打包）'} />
        <Fact label="最近一次结果" value={shareOutcomeText(lastShare?.outcome)} />
        <Fact label="最近一次路径" value={lastShare?.path || '—'} code />
        <Pressable role="button" onPress={sendTestCard} style={styles.test}>
          <Text style={styles.testText}>发一张测试卡片给微信好友</Text>
        </Pressable>
      </SettingGroup>
      <Text style={styles.hint}>
        {
          '发完回到这里看「最近一次结果」。native-false 基本是小程序和 App 没挂在同一个开放平台账号下、或原始ID 填错——这两种在代码里改不了，得去微信后台。'
        }
      </Text>

      <SettingGroup title="本机更新历史">
        {history?.map((entry) => (
          <UpdateHistoryItem key={entry.updateId} entry={entry} />
        ))}
        {history?.length === 0 && (
          <Text style={styles.noHistory}>暂无记录。每次冷启动跑到新更新会自动记一条。</Text>
        )}
      </SettingGroup>
    </Screen>
  );
}

/**
 * One label with its value at the right edge. The value takes the remaining width and is held to
 * one line, so a long one is cut off instead of making the row taller.
 */
function Fact({ label, value, code }: { label: string; value: string; code?: boolean }) {
  return (
    <View style={styles.fact}>
      <Text style={textStyles.bodyMuted}>{label}</Text>
      <Text numberOfLines={1} style={[styles.value, code && styles.code]}>
        {value}
      </Text>
    </View>
  );
}

/**
 * `code` follows `value` in the style array of Fact, so its font family and smaller size win over
 * those of the detail text.
 */
const styles = StyleSheet.create({
  fact: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
  },
  value: { ...textStyles.detail, flex: 1, textAlign: 'right' },
  code: { fontFamily: 'monospace', fontSize: font.size.sm },
  test: { minHeight: 56, alignItems: 'center', justifyContent: 'center', paddingVertical: spacing.sm },
  testText: { ...textStyles.title, color: colors.primary },
  hint: {
    ...textStyles.captionFaint,
    marginHorizontal: spacing.xs,
    marginBottom: spacing.sm,
    lineHeight: 18,
  },
  noHistory: { ...textStyles.detailFaint, paddingVertical: 18, textAlign: 'center' },
});
