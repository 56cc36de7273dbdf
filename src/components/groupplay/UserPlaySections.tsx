/*
 * Draws the body of a member's play: its facts, the people who have joined, and the description,
 * with a section of invitations between them for the creator of a play that is still open. The
 * play arrives ready loaded through props, while the invitations are fetched by their own section
 * once it is mounted. One value, `closed`, both goes to the head and takes the invitations away,
 * so the two cannot disagree about whether the play is open.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { MemberLink } from '@/components/community/MemberLink';
import { PlaceCard } from '@/components/location/PlaceCard';
import { Avatar, InfoLine, LoadFace, spacing, TextAction, textStyles } from '@/components/ui';
import { Section } from '@/components/venue/Section';
import { joined } from '@/lib/format/text';
import {
  feeText,
  genderText,
  inviteAnswer,
  levelText,
  participantName,
  playTimeText,
} from '@/lib/groupplay/labels';
import { closedText, joinedParticipants, signedUpText } from '@/lib/groupplay/rules';
import type { UserGroupPlay, UserGroupPlayInvite } from '@/lib/groupplay/types';
import { listGroupPlayInvites } from '@/lib/groupplay/userPlayApi';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';

import { PlayDescription } from './PlayDescription';
import { PlayHead } from './PlayHead';

export function UserPlaySections({ play, onShare }: { play: UserGroupPlay; onShare: () => void }) {
  // The name may be empty. The card's label then reads 地点待定, while the place object handed to
  // PlaceCard keeps the empty name, so the label's wording does not pass for a real place.
  const { locationName: name, address, lat, lon } = play;
  const players = joinedParticipants(play);
  // An empty result means the play is still open. useNow is a hook, so this line has to stay above
  // any early return or condition.
  const closed = closedText(play, new Date(useNow()));
  return (
    <>
      <PlayHead
        title={play.title}
        sport={play.sportName}
        isOwn={play.isCreator}
        missing={play.missingCount}
        closed={closed}
      >
        <InfoLine icon="calendar-outline" text={playTimeText(play)} />
        <PlaceCard label={name || '地点待定'} court={play.courtNo} place={{ name, address, lat, lon }} />
        <InfoLine
          icon="people-outline"
          text={`${play.currentPlayers}/${play.maxPlayers} 人 · 满 ${play.minPlayers} 人成行`}
        />
        <InfoLine
          icon="ribbon-outline"
          text={joined([levelText(play.levelMin, play.levelMax), genderText(play.genderPreference)])}
        />
        <InfoLine icon="wallet-outline" text={feeText(play)} />
      </PlayHead>
      <Section title={signedUpText(play)}>
        <View style={styles.players}>
          {players.map((player) => (
            <MemberLink
              key={player.memberId}
              memberId={player.memberId}
              name={player.nickname}
              style={styles.player}
            >
              <Avatar size={40} uri={player.avatar} name={player.nickname} />
              <Text numberOfLines={1} style={textStyles.captionMuted}>
                {participantName(player)}
              </Text>
            </MemberLink>
          ))}
        </View>
      </Section>
      {play.isCreator && !closed && <Invitations playId={play.id} onShare={onShare} />}
      <PlayDescription text={play.description} />
    </>
  );
}

/**
 * Mounted for the creator of an open play and for nobody else, so other viewers do not set off the
 * request for the list.
 */
function Invitations({ playId, onShare }: { playId: number; onShare: () => void }) {
  // playId is the one value the request uses, hence the only dependency. A list that arrives empty
  // is still truthy, so the title then reads 已邀请 0 人; before there is data it has no number.
  const load = useLoad(() => listGroupPlayInvites(playId), [playId]);
  return (
    <Section
      title={load.data ? `已邀请 ${load.data.length} 人` : '已邀请'}
      action={<TextAction label="去邀请球搭子" onPress={() => router.push(`/buddy?playId=${playId}`)} />}
    >
      <LoadFace load={load}>
        {(invites) =>
          invites.length > 0 ? (
            invites.map((invite) => <InviteRow key={invite.inviteId} invite={invite} />)
          ) : (
            <View style={styles.nobody}>
              <Text style={styles.hint}>
                还没邀请任何人。可以去「球搭子」点名邀请，或把球局分享给微信好友。
              </Text>
              <TextAction label="分享到微信" onPress={onShare} />
            </View>
          )
        }
      </LoadFace>
    </Section>
  );
}

function InviteRow({ invite }: { invite: UserGroupPlayInvite }) {
  // The wording and its colour come from the same lookup, so an answer cannot show in another
  // answer's colour.
  const { text, color } = inviteAnswer(invite.status);
  return (
    <View style={styles.invite}>
      <Avatar size={32} uri={invite.avatar} name={invite.nickname} />
      <Text numberOfLines={1} style={styles.invitee}>
        {invite.nickname}
      </Text>
      <Text style={[textStyles.detail, { color }]}>{text}</Text>
    </View>
  );
}

/**
 * The wrapped rows of players have no row gap: each player's top padding spaces them. In an
 * invitation the name takes the free width, which pushes the answer to the right edge.
 */
const styles = StyleSheet.create({
  players: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.xs },
  player: { width: 62, alignItems: 'center', gap: spacing.xs, paddingTop: spacing.md },
  nobody: { alignItems: 'flex-start', gap: spacing.sm, paddingTop: spacing.sm },
  hint: { ...textStyles.detailMuted, lineHeight: 20 },
  invite: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingTop: spacing.md },
  invitee: { ...textStyles.body, flex: 1 },
});
