/*
 * Sheets for a member's follow-ups: one lists them, the other adds one. The list is driven wholly
 * by props, so its parent does the loading. The form holds its own inputs, turns them into a
 * request body on save and sends that through useAction, which also gives the busy flag that locks
 * the text input and marks the button as loading. The day picker is nested in the form and writes
 * back into its state.
 */
import { Fragment, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Empty,
  ErrorLine,
  Loading,
  Sheet,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { ChoiceField, Divider, FieldLabel, PickerField, ymd } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useKept } from '@/lib/load/useKept';
import { useToday } from '@/lib/load/useNow';
import * as membersApi from '@/lib/work/facades/membersApi';
import { FOLLOW_TYPE_OPTIONS } from '@/lib/work/leads/labels';
import { followDateText, followHeadText, memberFollowBody } from '@/lib/work/members/follows';
import type { MemberFollow } from '@/lib/work/members/types';

import { MemberDateSheet } from './dateSheets';

/**
 * The follow-up type that a new form starts with.
 */
const BY_PHONE = 1;

interface FollowListProps {
  visible: boolean;
  follows: readonly MemberFollow[];
  loading: boolean;
  error: string;
  onClose: () => void;
}

/**
 * The spinner appears only while there are no rows yet, so a reload leaves the rows already shown
 * in place. An error is likewise shown above any rows that exist. The empty message needs all
 * three conditions: not loading, no error and no rows, so a failed read is not presented as a
 * member without follow-ups.
 */
export function MemberFollowListSheet({ visible, follows, loading, error, onClose }: FollowListProps) {
  return (
    <Sheet visible={visible} title="跟进记录" placement="center" maxHeightRatio={0.85} onClose={onClose}>
      <View style={styles.column}>
        {loading && follows.length === 0 && <Loading />}
        <ErrorLine text={error} />
        {!loading && !error && follows.length === 0 && (
          <Empty icon="chatbubbles-outline" title="还没有跟进记录" />
        )}
        {follows.map((follow, index) => (
          <Fragment key={follow.id}>
            {index > 0 && <Divider />}
            <FollowRow follow={follow} />
          </Fragment>
        ))}
      </View>
    </Sheet>
  );
}

function FollowRow({ follow }: { follow: MemberFollow }) {
  // The line for the next follow-up is left out when followDateText gives no text for it.
  const nextDay = followDateText(follow.nextFollowAt);
  return (
    <View style={styles.block}>
      <Text style={textStyles.captionMuted}>{followHeadText(follow)}</Text>
      <Text selectable style={styles.content}>
        {follow.content}
      </Text>
      {!!nextDay && <Text style={textStyles.captionFaint}>{`下次跟进：${nextDay}`}</Text>}
    </View>
  );
}

interface FollowFormProps {
  memberId: number;
  /** Called after every attempt, since even a failed one may have changed the follow-ups. */
  onSent: () => unknown;
  onClose: () => void;
}

/**
 * The visible flag stops here and goes to the sheet; the remaining props pass to the form
 * unchanged, with onClose used by both.
 */
export function MemberFollowAddSheet({ visible, ...form }: FollowFormProps & { visible: boolean }) {
  return (
    <Sheet visible={visible} title="跟进" placement="center" maxHeightRatio={0.85} onClose={form.onClose}>
      <FollowForm {...form} />
    </Sheet>
  );
}

function FollowForm({ memberId, onSent, onClose }: FollowFormProps) {
  const [content, setContent] = useKept('content', '');
  const [followType, setFollowType] = useKept('type', BY_PHONE);
  const [nextDay, setNextDay] = useKept('nextDay', '');
  // Kept apart from the form's inputs because it only says whether the nested day sheet is open.
  const [pickingDay, setPickingDay] = useState(false);
  const action = useAction();

  // Passed as min to the day sheet, so days before today cannot be picked for the next follow-up.
  const today = ymd(useToday());

  function save() {
    // The check below looks at the content of the built body and not at the raw input, so what is
    // tested is exactly what would be sent. With no content, an alert is shown and no request is
    // made.
    const body = memberFollowBody(content, followType, nextDay);
    if (!body.content) return showAlert('提示', '请输入跟进内容');
    // Closing is tied to success through onDone, so a failed save leaves the form open with its
    // inputs. The parent's onSent is handed over separately as the reload.
    return action.run({
      request: () => membersApi.addMemberFollow(memberId, body),
      onDone: onClose,
      onError: '保存失败',
      reload: onSent,
    });
  }

  return (
    <View style={styles.column}>
      <View style={styles.block}>
        <FieldLabel required text="跟进内容" />
        <TextField
          multiline
          accessibilityLabel="跟进内容"
          placeholder="请输入跟进内容"
          maxLength={500}
          editable={!action.busy}
          value={content}
          onChangeText={setContent}
        />
      </View>
      <ChoiceField
        label="跟进方式"
        options={FOLLOW_TYPE_OPTIONS}
        value={followType}
        onChange={setFollowType}
      />
      <PickerField
        label="下次跟进"
        value={nextDay}
        placeholder="选填，选择下次跟进日期"
        onPress={() => setPickingDay(true)}
      />
      <Button fullWidth title="保存" loading={action.busy} onPress={save} />
      <MemberDateSheet
        optional
        visible={pickingDay}
        title="选择下次跟进日期"
        value={nextDay}
        min={today}
        onConfirm={setNextDay}
        onClose={() => setPickingDay(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.md },
  block: { gap: 6 },
  content: { ...textStyles.body, lineHeight: 22 },
});
