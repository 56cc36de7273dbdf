import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Chip,
  colors,
  Icon,
  radius,
  Sheet,
  spacing,
  TextField,
  textStyles,
  tintBg,
  type IconName,
} from '@/components/ui';
import {
  INVITE_STYLES,
  SHARE_CHANNEL_LABEL,
  withoutInviteToken,
  type InviteChannel,
  type InviteContent,
} from '@/lib/work/home/invite';
import { useInviteSharing } from '@/lib/work/home/useInviteSharing';

const CHANNELS: readonly { channel: InviteChannel; color: string; icon: IconName }[] = [
  { channel: 'wechat', color: colors.wechat, icon: 'chatbubble-ellipses' },
  { channel: 'moments', color: colors.wechat, icon: 'aperture' },
  { channel: 'app_post', color: colors.primary, icon: 'create' },
  { channel: 'xiaohongshu', color: '#FF2442', icon: 'book' },
  { channel: 'douyin', color: '#161823', icon: 'musical-notes' },
  { channel: 'copy', color: colors.inkSecondary, icon: 'link' },
];

interface InviteShareSheetProps {
  /** Hold it in state: another object is another invitation, and the sheet starts afresh. Null closes it. */
  content: InviteContent | null;
  onClose: () => void;
}

/** The one sheet through which staff forward an invitation. */
export function InviteShareSheet({ content, onClose }: InviteShareSheetProps) {
  const [shown, setShown] = useState({ content, turn: 0 });
  if (shown.content !== content) setShown({ content, turn: shown.turn + 1 });
  return content && <OpenSheet key={shown.turn} content={content} onClose={onClose} />;
}

function OpenSheet({ content, onClose }: InviteShareSheetProps & { content: InviteContent }) {
  const sharing = useInviteSharing(content, onClose);
  const { facts, target } = content;

  return (
    <Sheet visible title="转发邀约" maxHeightRatio={0.88} onClose={onClose}>
      <View style={styles.body}>
        {facts && (
          <View role="group" aria-label="AI 文案" style={styles.styles}>
            <Icon name="sparkles" size={15} color={colors.violet} />
            <Text style={textStyles.label}>AI 文案</Text>
            {INVITE_STYLES.map(({ style, label }) => (
              <Chip
                key={style}
                size="sm"
                tone="soft"
                label={sharing.generating === style ? '生成中…' : label}
                selected={sharing.activeStyle === style}
                disabled={sharing.generating !== null}
                onPress={() => sharing.generate(style)}
              />
            ))}
          </View>
        )}
        <TextField
          multiline
          accessibilityLabel="邀约文案"
          placeholder="邀约文案"
          value={sharing.text}
          onChangeText={sharing.setText}
          style={styles.text}
        />
        <View style={styles.address}>
          <Text numberOfLines={1} style={styles.url}>
            {withoutInviteToken(sharing.pageUrl)}
          </Text>
          {target && <Text style={styles.suffix}>{'  · 每个渠道生成专属链接'}</Text>}
        </View>
        <View role="group" aria-label="转发到" style={styles.channels}>
          {CHANNELS.map(({ channel, color, icon }) => (
            <Pressable
              key={channel}
              role="button"
              aria-label={SHARE_CHANNEL_LABEL[channel]}
              disabled={sharing.busy}
              onPress={() => sharing.share(channel)}
              style={({ pressed }) => [styles.channel, (pressed || sharing.busy) && styles.dimmed]}
            >
              <View style={[styles.tile, { backgroundColor: tintBg(color) }]}>
                <Icon name={icon} size={24} color={color} />
              </View>
              <Text style={textStyles.caption}>{SHARE_CHANNEL_LABEL[channel]}</Text>
            </Pressable>
          ))}
        </View>
        <Text style={styles.tip}>
          文案可直接修改；通过你转发的链接成交、报名或新注册的客户，业绩与客资归你
          {target && '，并按渠道（微信 / 朋友圈 / 小红书 / 抖音…）记录来源，可在结果复盘溯源'}。
        </Text>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  styles: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  text: { minHeight: 132 },
  address: { flexDirection: 'row', alignItems: 'center' },
  suffix: { ...textStyles.captionFaint, flexShrink: 0 },
  url: { ...textStyles.captionFaint, flexShrink: 1 },
  channels: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.lg, paddingVertical: spacing.xs },
  channel: { width: '33.33%', alignItems: 'center', gap: 6 },
  dimmed: { opacity: 0.5 },
  tile: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center', borderRadius: radius.lg },
  tip: { ...textStyles.captionFaint, lineHeight: 18 },
});
