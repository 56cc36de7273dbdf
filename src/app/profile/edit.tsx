import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { BasicsCard } from '@/components/profile/BasicsCard';
import { MatchSections } from '@/components/profile/MatchSections';
import { withSignIn } from '@/components/session/withSignIn';
import {
  alertError,
  AppHeader,
  Avatar,
  BottomBar,
  Button,
  colors,
  Icon,
  LoadFace,
  radius,
  Screen,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { getMatchProfile, saveMatchProfile } from '@/lib/buddy/api';
import { askForPhotos } from '@/lib/device/pickMedia';
import { forThisMember } from '@/lib/http/sender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { useLoad } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import { useAvatarUpload } from '@/lib/profile/useAvatarUpload';
import { getProfile } from '@/lib/session/api';
import { useAuthStore } from '@/lib/session/authStore';
import { parseUser, type User } from '@/lib/session/user';

const TITLE = '编辑资料';

const profileOf = ({ userId: _id, phone: _phone, ...profile }: User) => profile;

function EditProfileScreen() {
  const held = useAuthStore((state) => state.user) ?? parseUser(null);
  const [draft, change, edits] = useEdits(profileOf(held));

  const stored = useLoad(getMatchProfile, []);
  const [match, changeMatch, matchEdits] = useEdits(stored.data);

  const { uploading, pickAvatar } = useAvatarUpload(
    (avatar) => change({ avatar }),
    (error) => alertError('上传失败', error),
  );
  async function changeAvatar() {
    if (await askForPhotos()) await pickAvatar(`avatar_${Date.now()}.jpg`);
    else void showAlert('需要相册权限', '请在系统设置中允许访问照片');
  }

  const updateProfile = useAuthStore((state) => state.updateProfile);
  const { busy, run } = useAction();
  function onSave() {
    if (!draft.nickname.trim()) return void showAlert('提示', '请填写昵称');
    void run({
      async request() {
        // The held user can be days old.
        const now = parseUser((await forThisMember(getProfile())) ?? held);
        const profile = { ...profileOf(now), ...edits };
        await updateProfile({ ...profile, nickname: profile.nickname.trim() });
        if (Object.keys(matchEdits).length > 0) await saveMatchProfile(matchEdits);
      },
      onDone: () => goBackOr('/profile'),
      onError: '保存失败',
    });
  }

  return (
    <Screen
      scroll
      header={<AppHeader title={TITLE} back />}
      footer={
        <BottomBar>
          <Button title="保存修改" size="lg" loading={busy} disabled={uploading} onPress={onSave} />
        </BottomBar>
      }
    >
      <Pressable
        role="button"
        aria-label="点击更换头像"
        disabled={uploading}
        onPress={changeAvatar}
        style={styles.avatar}
      >
        <View>
          <Avatar ring size={92} uri={draft.avatar} name={draft.nickname} />
          <View style={styles.camera}>
            {uploading ? (
              <ActivityIndicator size={16} color={colors.white} />
            ) : (
              <Icon name="camera" size={15} color={colors.white} />
            )}
          </View>
        </View>
        <Text style={textStyles.captionFaint}>点击更换头像</Text>
      </Pressable>
      <BasicsCard draft={draft} onChange={change} />
      <LoadFace load={stored} errorTitle="简介和运动项目加载失败">
        {() => match && <MatchSections draft={match} onChange={changeMatch} />}
      </LoadFace>
      <Text style={styles.tip}>完善资料后，你的个人主页会更受球友欢迎</Text>
    </Screen>
  );
}

export default withSignIn(TITLE, EditProfileScreen);

const styles = StyleSheet.create({
  avatar: { alignItems: 'center', alignSelf: 'center', gap: spacing.sm, marginVertical: spacing.sm },
  camera: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.white,
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
  },
  tip: { ...textStyles.captionFaint, textAlign: 'center' },
});
