/*
 * Shows a member's athlete record as a card with sharing and visibility controls, or as a form for
 * changing it. The loaded record and the unsaved edits are separate state, and the form's values
 * are computed by laying the edits over the record. The form's save button and the visibility
 * switch both end in store, which writes the changes and puts the saved answer back into the
 * loaded data. Messages from failed saves, uploads and validation share one line at the top, so
 * the page scrolls there to show them.
 */
import { useRef, useState } from 'react';
import { type ScrollViewInstance } from 'react-native';

import { Career } from '@/components/athlete/Career';
import { PlayerCard } from '@/components/athlete/PlayerCard';
import { ProfileForm } from '@/components/athlete/ProfileForm';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Button,
  ErrorLine,
  Loading,
  Screen,
  SettingGroup,
  SettingRow,
  Toggle,
} from '@/components/ui';
import { getAthlete, saveAthlete } from '@/lib/athlete/api';
import { formOf, validateAthlete } from '@/lib/athlete/rules';
import { openPoster, shareCardImage, shareCardLink } from '@/lib/athlete/sharing';
import type { Athlete, AthleteForm } from '@/lib/athlete/types';
import { forThisMember } from '@/lib/http/sender';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useReport } from '@/lib/load/useReport';
import { useAvatarUpload } from '@/lib/profile/useAvatarUpload';

const TITLE = '我的选手档案';

function AthleteScreen() {
  const { data: record, ...load } = useLoad(getAthlete, []);
  const card = record?.card;
  // Counts as hidden while the record is loading or has no profile, which keeps the sharing
  // buttons disabled until a public profile is known.
  const isPublic = record?.profile?.isPublic ?? false;

  // Edits are kept apart from the record, so that another save cannot include edits that were cancelled.
  const [editing, setEditing] = useState(false);
  // Holds only the fields that were touched. Saving sends just these, so untouched fields are not
  // written back from an outdated copy.
  const [edits, setEdits] = useState<Partial<AthleteForm>>({});
  // A member without a profile gets the form even when editing is false. For them cancelling
  // clears the edits but leaves the form open, because there is no card to go back to.
  const draft = record && (editing || !record.profile) ? { ...formOf(record), ...edits } : null;
  // Merges into the latest edits and not into those of the render that created the callback. An
  // avatar whose upload ends late therefore does not wipe out text typed in the meantime.
  const change = (changes: Partial<AthleteForm>) => setEdits((earlier) => ({ ...earlier, ...changes }));
  const [historyOpen, setHistoryOpen] = useState(false);

  const report = useReport([editing]);
  const page = useRef<ScrollViewInstance>(null);
  const showTop = (animated = true) => page.current?.scrollTo({ y: 0, animated });
  function fail(error: unknown) {
    report.fail(error, '请稍后重试');
    showTop();
  }

  // Opening and closing both replace the edits, so nothing from an earlier session remains. begun
  // lets a caller open the form with a change already made.
  function switchForm(open: boolean, begun: Partial<AthleteForm> = {}) {
    setEditing(open);
    setEdits(begun);
    showTop(false);
  }

  const saving = useAction();
  // An uploaded avatar becomes an edit like the text fields. It reaches the record only when the
  // form is saved, and cancelling drops it.
  const { uploading, pickAvatar } = useAvatarUpload((avatar) => change({ avatar }), fail);
  const busy = saving.busy || uploading;

  // Both ways of saving pass through here. A failure goes to fail and leaves the edits and the
  // open form as they were, so the user can try again.
  function store(changes: Partial<AthleteForm>, onStored?: () => void) {
    report.say('');
    void saving.run({
      // The record is read afresh and the changes are laid on top. If the name was changed on
      // another device and only the avatar here, the new name is kept; starting from the loaded
      // record would restore the old one.
      request: async () => saveAthlete({ ...formOf(await forThisMember(getAthlete())), ...changes }),
      onDone(saved) {
        load.setData(saved);
        onStored?.();
      },
      onError: fail,
    });
  }

  // Checks the whole form but stores only the edits. The form closes in the callback, after the
  // saved record has replaced the loaded one, so the card appears with the new data.
  function save(form: AthleteForm) {
    const missing = validateAthlete(form);
    if (!missing) return store(edits, () => switchForm(false));
    report.say(missing);
    showTop();
  }

  /** Whoever shows their profile is asked first for what is missing there. Hiding it always goes. */
  function setPublic(shown: Athlete, isPublic: boolean) {
    // Hiding gives false here without running the check, so an incomplete profile can still be
    // hidden.
    const missing = isPublic && validateAthlete(formOf(shown));
    if (!missing) return store({ isPublic });
    // The wish to go public is carried into the form as its first edit. Completing and saving the
    // form then publishes the profile in the same step, while cancelling leaves it hidden.
    switchForm(true, { isPublic });
    report.say(missing);
  }

  const error = report.text || load.error;
  return (
    <Screen scroll scrollProps={{ ref: page }} header={<AppHeader title={TITLE} back />}>
      <ErrorLine text={error} />
      {!record &&
        (load.loading ? <Loading /> : <Button title="重新加载" variant="soft" onPress={load.reload} />)}

      {draft && (
        <ProfileForm
          value={draft}
          rating={card?.rating ?? null}
          busy={busy}
          existing={!!record?.profile}
          onChange={(key, value) => change({ [key]: value })}
          onAvatar={() => pickAvatar('athlete-avatar.jpg')}
          onSave={() => save(draft)}
          onCancel={() => switchForm(false)}
        />
      )}

      {!draft && card && (
        <>
          <PlayerCard card={card} />
          <Career
            card={card}
            entries={record.entries}
            historyOpen={historyOpen}
            busy={busy}
            onToggleHistory={() => setHistoryOpen(!historyOpen)}
          />
          <SettingGroup>
            <SettingRow
              label="公开档案，允许链接访问"
              hint="关闭后分享链接失效；已保存到他人手机的图片无法收回。"
              right={
                <Toggle
                  label="公开档案，允许链接访问"
                  value={isPublic}
                  disabled={busy}
                  onChange={(on) => setPublic(record, on)}
                />
              }
            />
          </SettingGroup>
          <Button
            title="分享选手名片到微信"
            icon="logo-wechat"
            disabled={busy || !isPublic}
            onPress={() => shareCardImage(card)}
          />
          <Button
            title="分享档案链接"
            icon="link-outline"
            variant="outline"
            disabled={busy || !isPublic}
            onPress={() => shareCardLink(card)}
          />
          <Button
            title="查看 / 保存高清名片"
            icon="download-outline"
            variant="outline"
            disabled={!isPublic}
            onPress={() => openPoster(card).catch(fail)}
          />
          <Button
            title="编辑个人资料"
            icon="create-outline"
            variant="outline"
            disabled={busy}
            onPress={() => switchForm(true)}
          />
          <Button
            title="重新加载"
            icon="checkmark"
            variant="outline"
            disabled={busy || load.refreshing}
            onPress={load.refresh}
          />
        </>
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, AthleteScreen);
