/*
 * Lists the posts of players looking for a partner in one tournament, with a keyword search, and
 * lets a member publish a post or delete their own. Publishing and deleting don't touch the list
 * directly: both announce tournamentsChanged, and the list's load listens for that and fetches
 * again. The publishing sheet stays mounted beside the list and is shown or hidden by one flag,
 * while its draft lives inside the sheet.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { MemberLink } from '@/components/community/MemberLink';
import { SearchRow, TopBar } from '@/components/tournament/TopBar';
import {
  Avatar,
  Button,
  Card,
  CardList,
  colors,
  FLOATING_BUTTON_ROOM,
  FloatingButton,
  Icon,
  IconButton,
  IconLine,
  LoadFace,
  RefreshArea,
  Screen,
  SearchBox,
  Sheet,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { useOpened } from '@/lib/dialog/useOpened';
import { friendlyDate } from '@/lib/format/display';
import { useAction } from '@/lib/load/useAction';
import { clearSent } from '@/lib/load/clearSent';
import { useLoad } from '@/lib/load/useLoad';
import { useToday } from '@/lib/load/useNow';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';
import { tournamentsChanged } from '@/lib/tournament/actions';
import { createPartnerPost, deletePartnerPost, getPartnerPosts } from '@/lib/tournament/api';
import { TONES } from '@/lib/tournament/labels';
import type { PartnerPost } from '@/lib/tournament/types';
import { useKeyword } from '@/lib/tournament/useKeyword';

export default function PartnerBoardScreen() {
  const id = num(useScreenParams().id);
  const [keyword, search] = useKeyword();
  // The dependencies repeat what the request uses, so a new keyword brings a new search. Listening
  // to tournamentsChanged is what makes a published or deleted post show up here; without it the
  // list would keep the old rows after either action.
  const load = useLoad(() => getPartnerPosts(id, keyword), [id, keyword], { reloadOn: tournamentsChanged });
  // One date is handed to the whole list, so the cards word their creation dates against the same
  // day.
  const today = useToday();
  const [publishing, setPublishing] = useOpened(false);

  const { run } = useAction();
  // Deleting is destructive, so the request is paired with a confirmation that shows the post's
  // title, letting the member see which post is meant. The row is not taken out by hand; it goes
  // when the announced change reloads the list.
  const remove = ({ postId, title }: PartnerPost) =>
    run({
      confirm: { title: '删除这条搭档帖？', message: title, confirmText: '删除', destructive: true },
      request: () => deletePartnerPost(postId),
      announces: tournamentsChanged,
      onError: '删除失败',
    });

  // The posting rules sit outside LoadFace, so they are readable while the list is loading, empty
  // or failed. The sheet is rendered whether or not it is visible, which is what keeps its draft
  // between openings; rendering it conditionally would lose the text.
  return (
    <Screen
      header={
        <TopBar title="找搭档">
          <SearchRow>
            <SearchBox {...search} clearable={false} placeholder="搜索搭档需求" />
          </SearchRow>
        </TopBar>
      }
    >
      <RefreshArea contentContainerStyle={styles.list}>
        <Text style={styles.rules}>
          文明发帖。本功能仅用于选手之间联络搭档，成队后请各自完成报名。发布不当内容会被删除并影响信用。
        </Text>
        <LoadFace
          load={load}
          loadingText="加载中"
          empty={{
            icon: 'people-outline',
            title: '还没有人发布搭档需求',
            text: '点右下角发一条，让同场选手找到你',
          }}
        >
          {(posts) => (
            <CardList>
              {posts.map((post) => (
                <PostCard key={post.postId} post={post} today={today} onDelete={() => remove(post)} />
              ))}
            </CardList>
          )}
        </LoadFace>
      </RefreshArea>
      <FloatingButton round label="发布搭档需求" onPress={() => setPublishing(true)} />
      <PublishSheet id={id} visible={publishing} onClose={() => setPublishing(false)} />
    </Screen>
  );
}

/**
 * Draws one post and leaves the deletion to the parent through onDelete. The bin appears just for
 * posts flagged isMine, and the content and WeChat lines are left out when blank. The box around
 * the contact is drawn even when empty, because its flex pushes the view count to the right edge.
 */
function PostCard({ post, today, onDelete }: { post: PartnerPost; today: Date; onDelete: () => void }) {
  // The author record uses a snake_case id, renamed here. The nickname may be blank: the text then
  // falls back to a general word, while the avatar is given the raw value.
  const { member_id: memberId, nickname, avatar } = post.author;
  return (
    <Card padded role="listitem" style={styles.post}>
      <View style={styles.row}>
        <MemberLink memberId={memberId} style={[styles.row, styles.fill]}>
          <Avatar uri={avatar} name={nickname} size={32} />
          <View style={styles.fill}>
            <Text numberOfLines={1} style={textStyles.label}>
              {nickname || '球友'}
            </Text>
            <Text style={textStyles.microFaint}>{friendlyDate(post.createdAt, today)}</Text>
          </View>
        </MemberLink>
        {post.isMine && (
          <IconButton
            icon="trash-outline"
            label="删除帖子"
            size={18}
            color={colors.inkTertiary}
            onPress={onDelete}
            style={styles.bin}
          />
        )}
      </View>
      <Text style={textStyles.title}>{post.title}</Text>
      {!!post.content && <Text style={styles.content}>{post.content}</Text>}
      <View style={styles.row}>
        <View style={[styles.fill, styles.contact]}>
          {!!post.contactWx && (
            <>
              <Icon name="chatbubble-ellipses-outline" size={14} color={TONES.good.fg} />
              <Text selectable style={styles.wechat}>{`微信 ${post.contactWx}`}</Text>
            </>
          )}
        </View>
        <IconLine icon="eye-outline" text={String(post.viewCount)} textStyle={textStyles.captionFaint} />
      </View>
    </Card>
  );
}

/**
 * Serves both as the first draft and as the blank that a sent draft is cleared to, so its keys
 * must match the fields of the form.
 */
const BLANK_POST = { title: '', content: '', contactWx: '' };

/** Closing only hides it, so that what was typed is still there the next time. */
function PublishSheet({ id, visible, onClose }: { id: number; visible: boolean; onClose: () => void }) {
  // The blank post is used on the first render alone; hiding and showing the sheet leaves this
  // state untouched.
  const [draft, setDraft] = useState(BLANK_POST);
  // Merges into the newest draft rather than the one of this render, so two changes arriving
  // before a redraw both survive.
  const change = (fields: Partial<typeof draft>) => setDraft((now) => ({ ...now, ...fields }));

  const { busy, run } = useAction(visible);
  // The checks run from cheap to costly: first the title, then the sign-in, then the request.
  // Stopping at either check leaves the draft as typed, so the member can go on from there.
  function submit() {
    // A title of spaces trims to '' and is refused like a missing one. The other two fields are
    // optional and may be sent blank.
    const title = draft.title.trim();
    if (!title) return void showAlert('请填写标题', '例如「寻找 3.0+ 女生搭档」');
    // A false result ends the submission here, before anything is sent; the button has to be
    // pressed again afterwards.
    if (!requireAuth()) return;
    void run({
      // Trimmed copies are sent, while the draft in the fields keeps its spaces.
      request: () =>
        createPartnerPost(id, { title, content: draft.content.trim(), contactWx: draft.contactWx.trim() }),
      announces: tournamentsChanged,
      // Runs after the request succeeded, so a failure leaves the sheet open with its text. The
      // draft read here is the one captured when submit was called, that is the one that was sent,
      // not text typed while waiting.
      onDone() {
        onClose();
        setDraft(clearSent(draft, BLANK_POST));
      },
      onError: '发布失败',
    });
  }

  // The button is disabled while a request is running, which keeps a second tap from publishing
  // the same post twice.
  return (
    <Sheet
      title="发布搭档需求"
      placement="center"
      visible={visible}
      onClose={onClose}
      footer={<Button title={busy ? '发布中…' : '发布'} disabled={busy} onPress={submit} />}
    >
      <View style={styles.fields}>
        <TextField
          label="标题"
          placeholder="如：寻找 3.0+ 女生搭档，求不嫌弃"
          maxLength={40}
          value={draft.title}
          onChangeText={(title) => change({ title })}
        />
        <TextField
          multiline
          label="补充说明（选填）"
          placeholder="报哪个项目、常打时间、水平自述…"
          maxLength={300}
          value={draft.content}
          onChangeText={(content) => change({ content })}
        />
        <TextField
          label="微信号（选填）"
          placeholder="方便对方直接联系你"
          autoCapitalize="none"
          value={draft.contactWx}
          onChangeText={(contactWx) => change({ contactWx })}
        />
      </View>
    </Sheet>
  );
}

/**
 * The list grows to fill the area even with few posts, and its bottom padding leaves room for the
 * floating button, which would otherwise cover the end of the last card.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: spacing.md, padding: spacing.lg, paddingBottom: FLOATING_BUTTON_ROOM },
  rules: { ...textStyles.captionFaint, lineHeight: 18 },
  post: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  bin: { width: 32, height: 32 },
  content: { ...textStyles.detailMuted, lineHeight: 20 },
  contact: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  wechat: { ...textStyles.caption, flexShrink: 1, color: TONES.good.fg },
  fields: { gap: spacing.lg },
});
