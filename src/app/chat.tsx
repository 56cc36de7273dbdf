/*
 * Shows one conversation. The route parameters become a target, the target drives the conversation
 * hook, and the message list and the composer both work on the object that hook returns. The
 * quote, the pressed message and the composer's panel are held as state here because the list, the
 * menu and the composer read or change them across each other. A long press stores the message
 * with its touch point, which mounts the menu, and the chosen action is then looked up in a table
 * and run on that stored message.
 */
import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { Composer } from '@/components/chat/Composer';
import { MessageList } from '@/components/chat/MessageList';
import { MessageMenu, type PressedMessage } from '@/components/chat/MessageMenu';
import { withSignIn } from '@/components/session/withSignIn';
import { alertError, AppHeader, confirmAction, Screen, type ListHandle } from '@/components/ui';
import type { MenuAction } from '@/lib/chat/rules';
import { targetKey, targetOfParams } from '@/lib/chat/target';
import type { ChatMessage, ChatRole, ChatTarget } from '@/lib/chat/types';
import { useConversation } from '@/lib/chat/useConversation';
import { usePartnerName } from '@/lib/chat/usePartnerName';
import { foldTranscript, loadVoiceNotes, transcribe } from '@/lib/chat/voiceNotes';
import { copyText } from '@/lib/device/clipboard';
import { dismissKeyboard } from '@/lib/device/keyboard';
import { useScreenParams } from '@/lib/navigation/pane';

const SUBTITLES: Record<ChatRole, string> = { business: '商家客服', coach: '教练', member: '球友' };

const DELETE_QUESTION = {
  title: '删除消息',
  message: '只删除你这边的记录，对方仍可见。',
  confirmText: '删除',
  destructive: true,
};

function ChatScreen() {
  const target = targetOfParams(useScreenParams());
  // A new key for each conversation, so that nothing such as a quote or a late reply is carried over.
  return <Chat key={targetKey(target)} target={target} />;
}

export default withSignIn('聊天', ChatScreen);

function Chat({ target }: { target: ChatTarget }) {
  const conversation = useConversation(target);
  const name = usePartnerName(target);
  // An effect may return only a cleanup function, so `void` drops the promise. The empty list
  // makes it run once per mounted conversation.
  useEffect(() => void loadVoiceNotes(), []);
  const list = useRef<ListHandle>(null);
  const [menu, setMenu] = useState<PressedMessage | null>(null);
  const [quoted, setQuoted] = useState<ChatMessage | null>(null);
  const [panelOpen, setPanelOpen] = useState(false);
  // Stays 0 for a business or coach, and for a member target without an id. The avatar then gets
  // no press handler, so no route to `/member/0` is built.
  const peerId = target.role === 'member' ? (target.peerMemberId ?? 0) : 0;

  /** A quote of the withdrawn message is dropped too. */
  const withdraw = (message: ChatMessage) =>
    setQuoted((current) => (current?.id === message.id ? null : current));

  // The `Record` type makes the compiler demand a handler for each `MenuAction`, so a new action
  // cannot be added without one.
  const actions: Record<MenuAction, (message: ChatMessage) => unknown> = {
    copy: (message) => copyText(message.content),
    unfold: (message) => foldTranscript(message, false),
    fold: (message) => foldTranscript(message, true),
    transcribe: (message) => transcribe(message).catch((error) => alertError('转文字失败', error, '请重试')),
    quote: setQuoted,
    // Declining the question ends the chain with nothing deleted. The quote is dropped only once
    // the deletion has resolved, so a failed one leaves it in the composer.
    delete: async (message) =>
      (await confirmAction(DELETE_QUESTION)) &&
      conversation
        .delete(message)
        .then(() => withdraw(message))
        .catch((error) => alertError('删除失败', error, '请重试')),
    recall: (message) =>
      conversation
        .recall(message)
        .then(() => withdraw(message))
        .catch((error) => alertError('撤回失败', error, '可能超过可撤回时间')),
  };

  // Dragging the list closes both the keyboard and the panel, since either may be taking space
  // from the messages.
  function makeRoom() {
    dismissKeyboard();
    setPanelOpen(false);
  }

  const composer = (
    <Composer
      target={target}
      peerName={name}
      conversation={conversation}
      quoted={quoted}
      onEndQuote={() => setQuoted(null)}
      panelOpen={panelOpen}
      onPanel={setPanelOpen}
      onShown={() => list.current?.scrollToOffset({ offset: 0, animated: true })}
    />
  );

  return (
    <Screen header={<AppHeader back title={name} subtitle={SUBTITLES[target.role]} />} footer={composer}>
      <MessageList
        conversation={conversation}
        peerName={name}
        listRef={list}
        onDrag={makeRoom}
        onAvatar={peerId > 0 ? () => router.push(`/member/${peerId}`) : undefined}
        onLongPress={(message, { nativeEvent }) =>
          setMenu({ message, x: nativeEvent.pageX, y: nativeEvent.pageY })
        }
      />
      {menu && (
        <MessageMenu
          {...menu}
          onChoose={(action) => actions[action](menu.message)}
          onClose={() => setMenu(null)}
        />
      )}
    </Screen>
  );
}
