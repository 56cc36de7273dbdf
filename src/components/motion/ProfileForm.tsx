/*
 * Creates a motion profile, or edits the one passed as `profile`. The fields share one draft,
 * which starts from the profile or from defaults and changes through `set`. Saving checks the
 * draft, turns the birth year into a number and hands the matching request to `useAction`, whose
 * `busy` flag drives the button.
 */
import { StyleSheet, View } from 'react-native';

import { Button, showAlert, spacing, TextField } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useKept } from '@/lib/load/useKept';
import { createMotionProfile, updateMotionProfile } from '@/lib/motion/api';
import { motionProfileAdded, motionProfilesChanged } from '@/lib/motion/changes';
import { HAND_OPTIONS } from '@/lib/motion/labels';
import type { KeyedLabel, MotionProfile, MotionProfileForm } from '@/lib/motion/types';

import { KeyChips } from './KeyChips';

/**
 * Announces the new id only once the request has succeeded, since a failure throws at the `await`.
 * Updates skip this step because their id is already known.
 */
async function addProfile(form: MotionProfileForm) {
  const added = await createMotionProfile(form);
  motionProfileAdded.announce(added.id);
  return added;
}

interface ProfileFormProps {
  /** None for a new person. */
  profile?: MotionProfile;
  relations: readonly KeyedLabel[];
  onDone: () => void;
}

export function ProfileForm({ profile, relations, onDone }: ProfileFormProps) {
  // `||` also replaces an empty relation or hand with the default, so a chip starts out chosen. A
  // birth year of 0 becomes an empty text and lets the placeholder show.
  const [draft, setDraft] = useKept('profile', {
    name: profile?.name ?? '',
    relation: profile?.relation || 'child',
    birthYear: String(profile?.birthYear || ''),
    dominantHand: profile?.dominantHand || 'right',
    note: profile?.note ?? '',
  });
  // Builds on the held draft and not on the rendered one, so changing one field keeps the latest
  // values of the others.
  const set = (field: keyof typeof draft) => (value: string) =>
    setDraft((held) => ({ ...held, [field]: value }));

  const { busy, run } = useAction();
  function save() {
    if (!draft.name.trim()) return void showAlert('请填写名字');
    // An empty year passes because the field is optional: '2016' and '' are accepted, '20a' is
    // not.
    if (!/^\d*$/.test(draft.birthYear)) return void showAlert('请填写正确的出生年份', '如 2016');
    // An empty year is sent as 0, which the initial draft turns back into an empty field.
    const form = { ...draft, birthYear: Number(draft.birthYear) };
    void run({
      request: () => (profile ? updateMotionProfile(profile.id, form) : addProfile(form)),
      announces: motionProfilesChanged,
      onDone,
      onError: '保存失败',
    });
  }

  return (
    <View style={styles.form}>
      <TextField label="名字" placeholder="如 儿子、李小明" value={draft.name} onChangeText={set('name')} />
      <KeyChips label="关系" options={relations} value={draft.relation} onChange={set('relation')} />
      <TextField
        label="出生年份（选填，用于按年龄给建议）"
        placeholder="如 2016"
        keyboardType="number-pad"
        value={draft.birthYear}
        onChangeText={set('birthYear')}
      />
      <KeyChips
        label="持拍手"
        options={HAND_OPTIONS}
        value={draft.dominantHand}
        onChange={set('dominantHand')}
      />
      <TextField
        label="备注（选填）"
        placeholder="如 每周三上课"
        value={draft.note}
        onChangeText={set('note')}
      />
      <Button title="保存" loading={busy} loadingTitle="保存中…" onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.lg },
});
