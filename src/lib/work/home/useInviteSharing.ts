import { router } from 'expo-router';
import { useRef, useState } from 'react';

import { copyText } from '@/lib/device/clipboard';
import { openOtherApp } from '@/lib/device/openLink';
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { errorText } from '@/lib/load/errorText';
import { wechatShareEnabled } from '@/lib/wechat/availability';
import { shareWebpageToWechat, wasTaken, type ShareScene } from '@/lib/wechat/bridge';

import { absoluteShareUrl, type InviteChannel, type InviteContent, type InviteStyle } from './invite';
import { createInviteLink, writeInviteCopy } from './inviteApi';

async function copyWithLink(text: string, link: string): Promise<boolean> {
  const whole = `${text}\n${link}`;
  const copied = await copyText(whole);
  if (!copied) void showAlert('复制失败', whole);
  return copied;
}

async function sendWechatCard(card: Parameters<typeof shareWebpageToWechat>[0]): Promise<void> {
  if (!wechatShareEnabled()) throw new Error('当前环境不支持微信分享');
  if (!wasTaken(await shareWebpageToWechat(card))) throw new Error('未能拉起微信');
}

/** The text of one invitation and the ways to send it. `onShared` follows a share that needs nothing more. */
export function useInviteSharing(content: InviteContent, onShared: () => void) {
  const { title, coverUrl, target, facts } = content;
  const [text, setText] = useState(content.text);
  const [activeStyle, setActiveStyle] = useState<InviteStyle | null>(null);
  const [generating, setGenerating] = useState<InviteStyle | null>(null);
  const [linking, setLinking] = useState(false);
  const links = useRef(new Map<InviteChannel, string>());

  const pageUrl = absoluteShareUrl(content.url);
  const body = text.trim() || content.text;

  /** When no tracked link is to be had, the page's own address does. */
  async function linkFor(channel: InviteChannel): Promise<string> {
    if (target && !links.current.has(channel)) {
      setLinking(true);
      const reply = await createInviteLink({ ...target, channel }).catch(() => null);
      setLinking(false);
      if (reply?.url) links.current.set(channel, absoluteShareUrl(reply.url));
    }
    return links.current.get(channel) ?? pageUrl;
  }

  async function generate(style: InviteStyle): Promise<string | null> {
    if (!facts) return null;
    setGenerating(style);
    const reply = await writeInviteCopy({ ...facts, style }).catch((error) =>
      alertError('AI 文案生成失败', error, '已保留默认文案'),
    );
    setGenerating(null);
    if (!reply) return null;
    setText(reply.text);
    setActiveStyle(style);
    return reply.text;
  }

  async function toWechat(channel: InviteChannel, scene: ShareScene) {
    const link = await linkFor(channel);
    await sendWechatCard({ webpageUrl: link, title, description: body, coverUrl, scene }).then(
      onShared,
      async (error) => {
        if (!(await copyWithLink(body, link))) return;
        void showAlert('已复制邀约文案和链接', `${errorText(error, '微信分享不可用')}，可粘贴到微信发送`);
      },
    );
  }

  const shareTo: Record<InviteChannel, () => Promise<void>> = {
    wechat: () => toWechat('wechat', 'session'),
    moments: () => toWechat('moments', 'timeline'),
    async app_post() {
      const link = await linkFor('app_post');
      onShared();
      router.push(`/publish?text=${encodeURIComponent(`${body}\n${link}`)}`);
    },
    async xiaohongshu() {
      const note = activeStyle === 'xiaohongshu' ? text : ((await generate('xiaohongshu')) ?? text);
      if (!(await copyWithLink(note.trim(), await linkFor('xiaohongshu')))) return;
      if (await openOtherApp('xiaohongshu')) onShared();
      else void showAlert('已复制小红书文案和链接', '请打开小红书发布笔记时粘贴');
    },
    async douyin() {
      if (!(await copyWithLink(body, await linkFor('douyin')))) return;
      if (await openOtherApp('douyin')) onShared();
      else void showAlert('已复制邀约文案和链接', '请打开抖音，在私信或发布作品时粘贴');
    },
    async copy() {
      if (!(await copyWithLink(body, await linkFor('copy')))) return;
      onShared();
      void showAlert('已复制', '邀约文案和链接已复制');
    },
  };

  const busy = generating !== null || linking;
  return { text, setText, pageUrl, activeStyle, generating, generate, busy, shareTo };
}
