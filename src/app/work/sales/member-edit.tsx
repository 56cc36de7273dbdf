/*
 * Edits the profile of a member who is given by the route or picked here. MemberChoice settles on
 * an id, loads the member with its tags and mounts Editor on the result. Editor holds the edits,
 * turns them into a patch against the stored member and saves only if the patch changes something.
 * After a complete save a given member's form goes back, while a picked member's form reloads and
 * stays open.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Card, Empty, Segmented, showAlert, spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  ChoiceField,
  HeaderAction,
  InputField,
  QueryState,
  ReadonlyField,
  WorkScreen,
} from '@/components/work/kit';
import {
  inputOf,
  InternalFields,
  PersonalFields,
  StudentFields,
  type Draft,
} from '@/components/work/members/memberFormTabs';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { usePaneBack, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as membersApi from '@/lib/work/facades/membersApi';
import { membersChanged } from '@/lib/work/members/api';
import { changesFields, memberFormInitial, memberFormPatch } from '@/lib/work/members/form';
import { MEMBER_FORM_TABS, MEMBER_STATUS_NORMAL, MEMBER_STATUS_TEXT } from '@/lib/work/members/labels';
import { memberStandings } from '@/lib/work/members/profile';
import { saveMember } from '@/lib/work/members/saveMember';
import type { Member } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '修改会员信息';
/**
 * A tab's value is its position in MEMBER_FORM_TABS. Editor tests for 0, 1 and 2 and jumps to
 * patch.tab, so reordering the labels means changing those as well.
 */
const TABS = MEMBER_FORM_TABS.map((label, value) => ({ value, label }));

export default function MemberEditScreen() {
  // 0 stands for no member given: it keeps the query below switched off and opens the picker.
  const givenId = routeId(useScreenParams().memberId) ?? 0;
  return (
    <RightsScope>
      <MemberChoice key={givenId} givenId={givenId} />
    </RightsScope>
  );
}

/** Without its tags a member can still be edited. */
async function loadMember(id: number) {
  // Both requests run side by side. A failed tag request is turned into null, while a failure of
  // the member request still fails the whole load.
  const [member, tags] = await Promise.all([
    membersApi.member(id),
    membersApi.memberTags(id).catch(() => null),
  ]);
  // Undefined means the tags could not be read, and an empty list means the member has none.
  // Editor hides or shows its tag field by that difference.
  return { member, tagIds: tags?.map((tag) => tag.id) };
}

function MemberChoice({ givenId }: { givenId: number }) {
  const { back } = usePaneBack();
  const [id, setId] = useState(givenId);
  const [picking, setPicking] = useState(!givenId);
  const stored = useWorkQuery(loadMember, [id], { enabled: id > 0 });

  const swap = !givenId && id > 0 && (
    <HeaderAction label="更换会员" icon="swap-horizontal" onPress={() => setPicking(true)} />
  );

  // Keying Editor by id drops the edits when another member is picked, so they cannot be saved
  // onto the wrong person. Only a given member gets onComplete.
  return (
    <>
      {stored.data ? (
        <Editor
          key={id}
          {...stored.data}
          right={swap}
          reload={stored.reload}
          onComplete={givenId ? back : undefined}
        />
      ) : (
        <WorkScreen title={TITLE} right={swap}>
          {id ? (
            <QueryState query={stored} />
          ) : (
            <Empty icon="person-outline" title="请先选择会员" text="搜索姓名或手机号，选中后修改资料。">
              <Button title="选择会员" size="sm" onPress={() => setPicking(true)} />
            </Empty>
          )}
        </WorkScreen>
      )}
      <MemberPicker
        visible={picking}
        onPick={(member) => {
          setId(member.id);
          setPicking(false);
        }}
        onClose={() => {
          setPicking(false);
          // Closing the picker before anyone was chosen leaves the screen, since there is nothing
          // to edit. With a member already chosen, it only closes.
          if (!id) back();
        }}
      />
    </>
  );
}

interface EditorProps {
  member: Member;
  tagIds: number[] | undefined;
  right: ReactNode;
  reload: () => Promise<void>;
  /** Called after a save in which nothing failed. Without it the form stays open. */
  onComplete?: () => void;
}

function Editor({ member, tagIds, right, reload, onComplete }: EditorProps) {
  // Holds for staff whose access names no list of stadiums. Access that is not known yet counts as
  // no, and so does an empty list, because an array is truthy.
  const canClearStadium = useWorkStore(({ access }) => !!access && !access.stadiumIds);
  /** As the form first read or last saved them. */
  const [shownTags, setShownTags] = useState(tagIds);
  // Setting state while rendering is deliberate here. Tags missing from the first load may come
  // with a later one and are then taken over. The condition is false from then on, so this does
  // not loop, and later loads do not replace the baseline.
  if (!shownTags && tagIds) setShownTags(tagIds);
  const [form, change] = useEdits(memberFormInitial(member, shownTags));
  const [tab, setTab] = useState(0);
  const action = useAction();
  const draft: Draft = {
    form,
    editable: !action.busy,
    change,
  };

  // A member can be let back in here, but not barred.
  const statuses = [...new Set([MEMBER_STATUS_NORMAL, member.status])].map((value) => ({
    value,
    label: MEMBER_STATUS_TEXT[value] ?? '当前状态',
  }));

  function save() {
    // Validation comes first, and only a valid patch is tested for changes.
    const patch = memberFormPatch(form, member, shownTags, { canClearStadium });
    if (!patch.ok) {
      // Moves to the tab with the faulty field first, so that it is in view once the message is
      // closed.
      setTab(patch.tab);
      return showAlert('提示', patch.message);
    }
    // Tags are tested separately from the other fields, so a save that changes nothing but tags
    // still goes through.
    if (!changesFields(patch) && !patch.tagIds) return showAlert('提示', '没有改动，无需保存');
    return action.run({
      request: () => saveMember(member.id, patch, shownTags ?? []),
      announces: membersChanged,
      onMade: ({ title, message }) => void showAlert(title, message),
      onDone({ isComplete }) {
        if (isComplete && onComplete) return onComplete();
        // The saved tags become the new baseline. With baseline [1, 2] and form [1, 3], a complete
        // save makes it [1, 3], and saving again finds no tag change. After a partial save the old
        // baseline stays, so the difference is still there to be sent.
        if (isComplete && shownTags) setShownTags(form.tagIds);
        return reload();
      },
      onError: '保存失败',
    });
  }

  // The second and third tabs are unmounted when left. Their input survives because it lives in
  // the form state above them, not in the fields.
  return (
    <WorkScreen
      title={TITLE}
      right={right}
      footer={<Button fullWidth title="保存" loading={action.busy} onPress={save} />}
    >
      <Card padded style={styles.fields}>
        <ReadonlyField label="手机号" value={member.phone} />
        <InputField required {...inputOf(draft, 'nickname', '会员姓名', 50)} />
        <ReadonlyField
          label="客户类型"
          value={memberStandings(member)
            .map(({ text }) => text)
            .join('\n')}
        />
        <ChoiceField
          inline
          label="会员状态"
          options={statuses}
          value={form.status}
          onChange={(status) => draft.change({ status })}
        />
      </Card>
      <Segmented options={TABS} value={tab} onChange={setTab} />
      <Card padded style={styles.fields}>
        {/* Hidden instead of removed, so that its lists load only once. */}
        <View style={[styles.fields, tab !== 0 && styles.hidden]}>
          <InternalFields
            draft={draft}
            member={member}
            withTags={shownTags !== undefined}
            canClearStadium={canClearStadium}
          />
        </View>
        {tab === 1 && <PersonalFields draft={draft} />}
        {tab === 2 && <StudentFields draft={draft} />}
      </Card>
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.sm },
  hidden: { display: 'none' },
});
