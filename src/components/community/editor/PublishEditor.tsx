/*
 * Composes the whole screen for writing a note: top bar, form and the footer with saving and
 * publishing. The draft and the running job live in useNoteEditor; this code only derives labels
 * and disabled states from them. Edits from the text inputs, the media grid, the topics and the
 * details all flow through the same `change` as partial drafts, and come back as new props. While
 * the hook reports `locked`, the form and the actions that save, ask the AI or publish are blocked
 * together.
 */
import { router } from 'expo-router';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  BareInput,
  BottomBar,
  colors,
  HIT_SLOP_TEXT,
  Icon,
  type IconName,
  PageTitle,
  Pressable,
  radius,
  Screen,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { NOTE_LIMITS } from '@/lib/community/drafts/rules';
import type { PostDraft, StoredPostDraft } from '@/lib/community/drafts/types';
import { useNoteEditor } from '@/lib/community/drafts/useNoteEditor';
import { goBack } from '@/lib/navigation/goBack';

import { MediaGrid } from './MediaGrid';
import { NoteDetails } from './NoteDetails';
import { TopicField } from './TopicField';

/**
 * All three are passed straight to useNoteEditor. `opened` is null when no stored draft is being
 * continued, and `blank` is required even when there is one.
 */
interface PublishEditorProps {
  owner: number;
  opened: StoredPostDraft | null;
  blank: PostDraft;
}

/**
 * `locked` has to reach the form in two ways. The inputs take it through `editable`, which also
 * stops typing from a keyboard that is already open. MediaGrid and NoteDetails have no such prop,
 * so the wrapper's `untouchable` style keeps touches from them.
 */
export function PublishEditor({ owner, opened, blank }: PublishEditorProps) {
  // What is not named here stays on `editor`: the save status, the progress text and the functions
  // that save, submit or ask the AI.
  const { draft, change, locked, running, published, ...editor } = useNoteEditor(owner, opened, blank);
  const { top } = useSafeAreaInsets();
  // Spaces and line breaks alone do not count as text: for a content of "  " the first AI button
  // offers to write instead of rewrite, and polishing stays disabled. The title plays no part in
  // this.
  const hasWords = draft.content.trim() !== '';
  // Ends as soon as the note is published, even if the hook still names 'publish' as running. The
  // button then goes from the spinner to "已发布" without falling back to its first label.
  const submitting = running === 'publish' && !published;

  // Both sides of the bar have flex 1 and so equal widths, which keeps the heading in the middle
  // although the two actions differ in length. Cancelling calls goBack directly and stays possible
  // while locked. The way to the drafts goes through saveAnd, which receives the navigation as a
  // callback; dismissTo returns to a drafts screen already in the history instead of stacking a
  // second one.
  const header = (
    <View style={[styles.topBar, { marginTop: top }]}>
      <View style={styles.fill}>
        <Pressable role="button" hitSlop={HIT_SLOP_TEXT} onPress={goBack} style={styles.cancel}>
          <Text style={textStyles.bodyMuted}>取消</Text>
        </Pressable>
      </View>
      <Text role="heading" style={textStyles.heading}>
        发布笔记
      </Text>
      <View style={[styles.fill, styles.end]}>
        <TextAction
          label="草稿箱"
          disabled={locked}
          onPress={() => editor.saveAnd(() => router.dismissTo('/drafts'))}
        />
      </View>
    </View>
  );

  // Saving needs content as well as an unlocked editor, while publishing is disabled by the lock
  // alone, so whatever a note must contain is left for editor.submit to check. An empty progress
  // text falls back to "发布中", so the busy button is never without a label.
  const footer = (
    <BottomBar>
      <View style={styles.row}>
        <Text style={[textStyles.captionFaint, styles.fill]}>{editor.saveStatus}</Text>
        <TextAction
          label="存草稿"
          disabled={locked || !editor.hasContent}
          onPress={() => editor.saveAnd(goBack)}
        />
      </View>
      <Pressable
        role="button"
        aria-busy={submitting}
        disabled={locked}
        onPress={editor.submit}
        style={[styles.publish, locked && styles.dimmed]}
      >
        {submitting && <ActivityIndicator size="small" color={colors.white} />}
        <Text style={styles.publishText}>
          {submitting ? editor.progress || '发布中' : published ? '已发布' : '发布笔记'}
        </Text>
      </Pressable>
    </BottomBar>
  );

  // The two AI buttons share the lock but show a spinner only for their own job, because `running`
  // holds one job name at a time. Polishing needs existing words; writing does not.
  return (
    <Screen scroll background={colors.surface} header={header} footer={footer}>
      <PageTitle text="发布笔记" />
      <View style={[styles.form, locked && styles.untouchable]}>
        <MediaGrid media={draft.media} videoCover={draft.videoCover} onChange={change} />
        <BareInput
          aria-label="标题"
          placeholder="填写标题会有更多赞哦～"
          value={draft.title}
          onChangeText={(title) => change({ title })}
          editable={!locked}
          maxLength={NOTE_LIMITS.title}
          style={styles.title}
        />
        <BareInput
          multiline
          aria-label="正文"
          placeholder="分享你的运动日常、攻略、装备测评…"
          value={draft.content}
          onChangeText={(content) => change({ content })}
          editable={!locked}
          maxLength={NOTE_LIMITS.content}
          style={styles.content}
        />
        <View style={styles.row}>
          <AiButton
            icon="sparkles"
            label={hasWords ? 'AI 重写' : 'AI 帮我写'}
            running={running === 'write'}
            disabled={locked}
            onPress={() => editor.askAi('write')}
          />
          <AiButton
            icon="color-wand"
            label="AI 润色"
            running={running === 'polish'}
            disabled={locked || !hasWords}
            onPress={() => editor.askAi('polish')}
          />
          <Text style={[textStyles.microFaint, styles.fill]}>
            {draft.media.length > 0 ? 'AI 会看你的图来写' : '加张图，AI 写得更贴'}
          </Text>
        </View>
        <TopicField
          topics={draft.topics}
          topicInput={draft.topicInput}
          editable={!locked}
          onChange={change}
        />
        <NoteDetails
          location={draft.location}
          sportId={draft.sportId}
          category={draft.category}
          onChange={change}
        />
      </View>
    </Screen>
  );
}

/**
 * `running` and `disabled` are independent: while one AI job runs, the caller can disable both
 * buttons and still mark just one of them as busy.
 */
interface AiButtonProps {
  icon: IconName;
  label: string;
  running: boolean;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The spinner has the same size as the icon it replaces, so the label does not shift when a job
 * starts or ends.
 */
function AiButton({ icon, label, running, disabled, onPress }: AiButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={running}
      disabled={disabled}
      onPress={onPress}
      style={[styles.ai, disabled && styles.dimmed]}
    >
      {running ? (
        <ActivityIndicator size={14} color={colors.primary} />
      ) : (
        <Icon name={icon} size={14} color={colors.primary} />
      )}
      <Text style={textStyles.link}>{label}</Text>
    </Pressable>
  );
}

/**
 * Order matters where a text style is spread: `content` sets its lineHeight after the spread so
 * that it wins. Its textAlignVertical is for Android, which would otherwise centre the text of a
 * tall multiline input.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  end: { alignItems: 'flex-end' },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dimmed: { opacity: 0.5 },
  topBar: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  cancel: { alignSelf: 'flex-start' },
  form: { gap: spacing.md },
  untouchable: { pointerEvents: 'box-only' },
  title: {
    ...textStyles.heading,
    height: 48,
    paddingHorizontal: 0,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  content: { ...textStyles.body, minHeight: 140, padding: 0, lineHeight: 23, textAlignVertical: 'top' },
  ai: {
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  publish: {
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
  },
  publishText: { ...textStyles.subtitle, color: colors.white },
});
