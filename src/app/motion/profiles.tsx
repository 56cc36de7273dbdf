/*
 * Lists the people analyses are filed under and lets the user add, edit or delete them. One state
 * value, target, decides whether the form sheet is open and for whom; rows, the add button and the
 * route's edit id all set it. Deleting announces motionProfilesChanged, and the list reloads on
 * that signal instead of being patched by hand.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { withMotionLogin } from '@/components/motion/MotionLogin';
import { ProfileForm } from '@/components/motion/ProfileForm';
import { prose } from '@/components/motion/Remark';
import {
  AppHeader,
  Avatar,
  BottomBar,
  Button,
  Card,
  colors,
  Icon,
  IconButton,
  LoadFace,
  Screen,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { deleteMotionProfile, getMotionOptions, getMotionProfiles } from '@/lib/motion/api';
import { motionProfilesChanged } from '@/lib/motion/changes';
import { RELATION_OPTIONS } from '@/lib/motion/labels';
import { profileDetail } from '@/lib/motion/rules';
import type { MotionProfile } from '@/lib/motion/types';
import { useScreenParams } from '@/lib/navigation/pane';

const TITLE = '分析档案';

function MotionProfilesScreenContent() {
  const { edit } = useScreenParams();

  // Three states in one value: null is closed, an empty object is the form for a new profile, and
  // an object with a profile is the form for editing it.
  const [target, setTarget] = useState<{ profile?: MotionProfile } | null>(null);
  // A ref, because it must survive reloads and changing it needs no render.
  const editOpened = useRef(false);
  const load = useLoad(getMotionProfiles, [], {
    reloadOn: motionProfilesChanged,
    // Runs after reloads too. Without the ref, the sheet for the route's edit id would open again
    // after a save or a deletion had reloaded the list.
    onLoaded(profiles) {
      const profile = profiles.find(({ id }) => id === edit);
      // An id that is not in the list leaves the ref false, so a later load that does contain it
      // can still open the form.
      if (!profile || editOpened.current) return;
      editOpened.current = true;
      // A sheet the user opened while the list was loading is kept. The route's request counts as
      // used all the same and does not come up later.
      setTarget((opened) => opened ?? { profile });
    },
  });
  // Needed just for the form's relations. If the load fails or brings an empty list, the length
  // test falls back to RELATION_OPTIONS, so the form does not depend on this request.
  const options = useLoad(() => getMotionOptions(), []).data;

  const { run } = useAction();
  // The name is in the question because rows look alike, and the message warns that the person's
  // records disappear with the profile.
  const remove = ({ id, name }: MotionProfile) =>
    run({
      confirm: {
        title: '删除档案',
        message: `删除「${name}」后，TA 的分析记录也会一起隐藏，确定吗？`,
        confirmText: '删除',
        destructive: true,
      },
      // The list is left untouched until the deletion has been announced, so a failed request
      // leaves the row in place.
      request: () => deleteMotionProfile(id),
      announces: motionProfilesChanged,
      onError: '删除失败',
    });

  const close = () => setTarget(null);
  // The sheet is mounted only while target is set, so ProfileForm starts afresh each time and
  // keeps no input from the person edited before.
  return (
    <Screen
      scroll
      header={<AppHeader title={TITLE} back />}
      footer={
        <BottomBar>
          <Button title="新建档案" icon="add" size="lg" onPress={() => setTarget({})} />
        </BottomBar>
      }
    >
      <Text style={prose.hint}>
        给不同的人分别建档，每个人有自己的评分和成长曲线，分数不会混在一起。点任意一条即可编辑。
      </Text>
      <LoadFace load={load} empty={{ icon: 'people-outline', title: '还没有档案' }}>
        {(profiles) =>
          profiles.map((profile) => (
            <PersonRow
              key={profile.id}
              profile={profile}
              onEdit={() => setTarget({ profile })}
              onRemove={() => remove(profile)}
            />
          ))
        }
      </LoadFace>
      {target && (
        <Sheet visible placement="center" title={target.profile ? '编辑档案' : '新建档案'} onClose={close}>
          <ProfileForm
            profile={target.profile}
            relations={options?.relations.length ? options.relations : RELATION_OPTIONS}
            onDone={close}
          />
        </Sheet>
      )}
    </Screen>
  );
}

const MotionProfilesScreen = withMotionLogin(TITLE, MotionProfilesScreenContent);
export default MotionProfilesScreen;

interface PersonRowProps {
  profile: MotionProfile;
  onEdit: () => void;
  onRemove: () => void;
}

/**
 * The whole card opens the form, and the text area is a button of its own with the same action, so
 * that screen readers get a named edit button beside the delete button. The default profile has no
 * delete button.
 */
function PersonRow({ profile, onEdit, onRemove }: PersonRowProps) {
  const { name, isDefault } = profile;
  return (
    <Card padded role="group" onPress={onEdit} style={styles.row}>
      <Avatar name={name} size={44} />
      <Pressable role="button" aria-label={`编辑${name}`} onPress={onEdit} style={styles.texts}>
        <Text style={textStyles.subtitle}>
          {name}
          {isDefault && <Text style={styles.mark}>{'  默认'}</Text>}
        </Text>
        <Text style={textStyles.detailMuted}>{profileDetail(profile)}</Text>
      </Pressable>
      <View style={styles.end}>
        {!isDefault && (
          <IconButton
            icon="trash-outline"
            label={`删除${name}`}
            size={19}
            color={colors.inkTertiary}
            onPress={onRemove}
          />
        )}
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </View>
    </Card>
  );
}

/**
 * texts takes the free width, which keeps the icons in end at the right edge however short the
 * name is.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 3 },
  mark: { ...textStyles.tag, color: colors.primary },
  end: { flexDirection: 'row', alignItems: 'center' },
});
