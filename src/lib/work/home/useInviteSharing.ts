import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { copyText } from '@/lib/device/clipboard';
import { openOtherApp } from '@/lib/device/openLink';
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { joined } from '@/lib/format/text';
import { errorText } from '@/lib/load/errorText';
import { wechatShareEnabled } from '@/lib/wechat/availability';
import { shareWebpageToWechat, wasTaken, type ShareScene } from '@/lib/wechat/bridge';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';

import { absoluteShareUrl, onDay, type InviteChannel, type InviteContent, type InviteStyle } from './invite';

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

/**
 * The text of one invitation and the ways to send it. `onShared` is called after a share that needs no further step.
 */
export function useInviteSharing(content: InviteContent, onShared: () => void) {
  const { title, day, coverUrl, target, facts } = content;
  const [text, setText] = useState(content.text);
  const [activeStyle, setActiveStyle] = useState<InviteStyle | null>(null);
  const [generating, setGenerating] = useState<InviteStyle | null>(null);
  const [linking, setLinking] = useState(false);
  const links = useRef(new Map<InviteChannel, string>());
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => void (isOpen.current = false);
  }, []);

  const pageUrl = onDay(absoluteShareUrl(content.url), day);

  /** If no tracked link can be made, the page's own address is used. */
  async function linkFor(channel: InviteChannel): Promise<string> {
    if (target && !links.current.has(channel)) {
      setLinking(true);
      const reply = await workbenchApi.inviteLink({ ...target, channel }).catch(() => null);
      setLinking(false);
      if (reply?.url) links.current.set(channel, onDay(absoluteShareUrl(reply.url), day));
    }
    return links.current.get(channel) ?? pageUrl;
  }

  async function generate(style: InviteStyle): Promise<string | null> {
    if (!facts) return null;
    setGenerating(style);
    const reply = await workbenchApi
      .inviteCopy({ ...facts, style })
      .catch((error) => alertError('AI 文案生成失败', error, '已保留默认文案'));
    setGenerating(null);
    if (!reply) return null;
    const copy = joined([reply.text, content.footnote], '\n');
    setText(copy);
    setActiveStyle(style);
    return copy;
  }

  const toWechat = (scene: ShareScene) => (words: string, link: string) =>
    sendWechatCard({ webpageUrl: link, title, description: words, coverUrl, scene }).then(
      onShared,
      async (error) => {
        if (!(await copyWithLink(words, link))) return;
        void showAlert('已复制邀约文案和链接', `${errorText(error, '微信分享不可用')}，可粘贴到微信发送`);
      },
    );

  const senders: Record<InviteChannel, (words: string, link: string) => unknown> = {
    wechat: toWechat('session'),
    moments: toWechat('timeline'),
    app_post(words, link) {
      onShared();
      router.push(`/publish?text=${encodeURIComponent(`${words}\n${link}`)}`);
    },
    async xiaohongshu(words, link) {
      if (!(await copyWithLink(words, link))) return;
      if (await openOtherApp('xiaohongshu')) onShared();
      else void showAlert('已复制小红书文案和链接', '请打开小红书发布笔记时粘贴');
    },
    async douyin(words, link) {
      if (!(await copyWithLink(words, link))) return;
      if (await openOtherApp('douyin')) onShared();
      else void showAlert('已复制邀约文案和链接', '请打开抖音，在私信或发布作品时粘贴');
    },
    async copy(words, link) {
      if (!(await copyWithLink(words, link))) return;
      onShared();
      void showAlert('已复制', '邀约文案和链接已复制');
    },
  };

  /** A Xiaohongshu note is written in that style first, unless it already is. */
  async function wordsFor(channel: InviteChannel): Promise<string> {
    if (channel !== 'xiaohongshu') return text.trim() || content.text;
    const note = activeStyle === channel ? null : await generate(channel);
    return (note ?? text).trim();
  }

  /** Nothing is sent for a sheet that was closed while its text or link was on the way. */
  async function share(channel: InviteChannel) {
    const words = await wordsFor(channel);
    const link = await linkFor(channel);
    if (isOpen.current) await senders[channel](words, link);
  }

  const busy = generating !== null || linking;
  return { text, setText, pageUrl, activeStyle, generating, generate, busy, share };
}
