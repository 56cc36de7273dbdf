/*
 * Shows one talent's profile, loaded by the id in the route. The screen chooses between a spinner,
 * the profile and an empty state, and adds a bottom bar when the talent has a member id. That bar
 * leads to the member page or, after a sign-in check, to a chat with the same member. The talent
 * id loads the profile, while the member id drives both buttons, so the two must not be mixed up.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { TalentHero } from '@/components/community/talent/TalentHero';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  colors,
  Empty,
  Icon,
  Loading,
  PillWrap,
  radius,
  Screen,
  spacing,
  TextPill,
  textStyles,
  tintBg,
} from '@/components/ui';
import { Section } from '@/components/venue/Section';
import { handOverChat } from '@/lib/chat/target';
import { getTalent } from '@/lib/community/talentApi';
import { identityTint, type Talent } from '@/lib/community/talents';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';

export default function TalentDetailScreen() {
  const id = num(useScreenParams().id);
  // Loads again when the id changes, as happens if the same screen is given another talent.
  const { data: talent, loading, error, reload } = useLoad(() => getTalent(id), [id]);

  // The double negation turns a member id of 0 or a missing one into false, so no bar is drawn and
  // the number itself is not passed as the footer. The empty state needs both no talent and no
  // load under way. It shows the error text if there is one, and offers a retry just in that case,
  // as asking again would not help when the talent simply was not found.
  return (
    <Screen
      scroll
      header={<AppHeader back title="达人资料" />}
      footer={!!talent?.memberId && <ActionBar talent={talent} />}
    >
      {loading && <Loading />}
      {talent && <Profile talent={talent} />}
      {!loading && !talent && (
        <Empty icon="person-circle-outline" title={error || '没有找到这个达人'} text="返回列表重新选择">
          {!!error && <Button title="重试" variant="soft" size="sm" onPress={reload} />}
        </Empty>
      )}
    </Screen>
  );
}

/**
 * The introduction falls back from the detailed text to the short one and then to a fixed
 * sentence, with an empty string counting as missing at each step.
 */
function Profile({ talent }: { talent: Talent }) {
  // Both arrays must be present, since their lengths are added to decide whether the subjects
  // section appears: 0 + 0 hides it, 0 + 2 shows two tags. Each array is mapped on its own, so a
  // word found in both does not clash as a key, but a repeat within one array would.
  const { sports, tags } = talent;
  const tint = identityTint(talent);
  return (
    <>
      <TalentHero talent={talent} />
      <Card padded style={styles.verification}>
        <View style={[styles.shield, { backgroundColor: tintBg(tint) }]}>
          <Icon name="shield-checkmark" size={20} color={tint} />
        </View>
        <View style={styles.texts}>
          <Text style={textStyles.title}>{talent.verifiedReason}</Text>
          <Text style={textStyles.captionFaint}>平台认证 · 资料真实有效</Text>
        </View>
      </Card>
      <Section title="个人简介">
        <Text style={styles.intro}>{talent.detailedIntro || talent.intro || '这位达人还没有填写介绍'}</Text>
      </Section>
      {sports.length + tags.length > 0 && (
        <Section title="内容方向">
          <PillWrap style={styles.subjects}>
            {sports.map((sport) => (
              <TextPill key={sport} text={sport} tint={colors.primary} />
            ))}
            {tags.map((tag) => (
              <TextPill key={tag} text={tag} />
            ))}
          </PillWrap>
        </Section>
      )}
    </>
  );
}

function ActionBar({ talent: { memberId, name } }: { talent: Talent }) {
  // The chat address is built after requireAuth has passed, so a visitor who is not signed in
  // hands nothing over.
  function message() {
    if (requireAuth()) router.push(handOverChat({ role: 'member', peerMemberId: memberId }, name));
  }
  return (
    <BottomBar row>
      <Button
        variant="outline"
        icon="person-outline"
        title="查看主页"
        onPress={() => router.push(`/member/${memberId}`)}
        style={styles.action}
      />
      <Button icon="chatbubble-ellipses-outline" title="私信" onPress={message} style={styles.action} />
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  verification: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  shield: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  texts: { flex: 1, gap: 2 },
  intro: { ...textStyles.bodyMuted, marginTop: spacing.sm, lineHeight: 24 },
  subjects: { marginTop: spacing.md },
  action: { flex: 1 },
});
