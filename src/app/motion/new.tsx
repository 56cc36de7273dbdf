/*
 * Collects what an analysis needs (person, sport, shot and a trimmed video) and submits it. Sport
 * options come first, since they carry the profiles, shot types, limits and tips the form is built
 * from. A picked video gets a trim range, which is cut to the permitted length before it is shown
 * or sent. start passes it all to useSubmission, whose stage drives the button, and a success
 * empties the video slot.
 */
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { CameraGuidance } from '@/components/motion/CameraGuidance';
import { ClipPicker } from '@/components/motion/ClipPicker';
import { KeyChips } from '@/components/motion/KeyChips';
import { withMotionLogin } from '@/components/motion/MotionLogin';
import { ProfilePicker } from '@/components/motion/ProfilePicker';
import { prose } from '@/components/motion/Remark';
import {
  alertError,
  AppHeader,
  Block,
  BottomBar,
  Button,
  colors,
  Icon,
  Loading,
  radius,
  RetryLine,
  Screen,
  Sheet,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { motionProfileAdded } from '@/lib/motion/changes';
import { cutToLimit } from '@/lib/motion/clip';
import { pickVideo, type PickedVideo } from '@/lib/motion/pickVideo';
import { initialProfileId } from '@/lib/motion/rules';
import { DEFAULT_LIMITS } from '@/lib/motion/types';
import { useSportOptions } from '@/lib/motion/useSportOptions';
import { useSubmission } from '@/lib/motion/useSubmission';
import { useScreenParams } from '@/lib/navigation/pane';

const TITLE = '上传动作视频';
/**
 * Stands in while there are no shot types to offer, so the chips are never an empty row. Its key
 * is the same "all" that the hint under the chips tests for.
 */
const ANY_SHOT = [{ key: 'all', label: '全部动作' }];

function MotionNewScreen() {
  const { profile_id: routeId } = useScreenParams();

  const { sport, shotType, options, loading, error, reload, chooseSport, chooseShot } = useSportOptions();
  // If the options fail to load, the form is still drawn, with these default limits and a retry
  // line at the top.
  const { maxClipSec, maxSourceSec } = options ?? DEFAULT_LIMITS;
  // Undefined when the chosen key is not among the shot types or has no camera advice; the
  // guidance is then left out.
  const camera = options?.shotTypes.find(({ key }) => key === shotType)?.camera;
  const [sportsOpen, setSportsOpen] = useState(false);

  const [chosenId, setChosenId] = useState('');
  // A profile created on the management page is selected here as soon as it is announced, if this
  // screen is still mounted beneath.
  useEffect(() => motionProfileAdded.listen(setChosenId), []);
  const profiles = options?.profiles ?? [];
  // A choice made here outranks the one from the route. The id is worked out on each render, so it
  // follows the profiles when the options arrive or change.
  const profileId = initialProfileId(profiles, chosenId || routeId);
  // May be undefined, for instance with no profiles. The hint then asks for one to be created, but
  // not before the options are there.
  const person = profiles.find(({ id }) => id === profileId);

  const [video, setVideo] = useState<PickedVideo | null>(null);
  // The range as the user set it, in milliseconds, before the limit is applied.
  const [trimmed, setTrimmed] = useState({ start: 0, end: 0 });
  // The limit is in seconds and the range in milliseconds: 10 s becomes 10000. Because clip is
  // derived and not stored, a limit that changes with the sport also applies to a video already
  // picked. The picker and the submission both use clip, so what is shown is what is sent.
  const clip = cutToLimit(trimmed, maxClipSec * 1000);

  const pick = () =>
    pickVideo(maxSourceSec).then(
      (picked) => {
        // Nothing was picked; the state stays as it was.
        if (!picked) return;
        setVideo(picked);
        // The range starts again with the new video. A 12 s video gives 0 to 12000, which
        // cutToLimit then fits to the limit; keeping the old range could point past the end of a
        // shorter video.
        setTrimmed({ start: 0, end: picked.durationMs });
      },
      (failure: unknown) => alertError('无法读取视频', failure),
    );

  const { stage, submit } = useSubmission();
  // The empty stage means idle. "upload" has its own button text, and any other stage shows the
  // submitting text.
  const working = stage !== '';
  function start() {
    // The button is disabled without a video; the check also lets TypeScript treat video as
    // present below.
    if (!video) return;
    const { uri, durationMs } = video;
    const wanted = { durationMs, sport, shotType, profileId, clipStartMs: clip.start, clipEndMs: clip.end };
    // The clip is removed. Otherwise it would be ready to be sent again when the user comes back to this screen.
    submit(uri, wanted, () => setVideo(null));
  }

  // Waits for the options. Without them the cards would be closer together, and move when the options arrive.
  if (loading && !options) {
    return (
      <Screen header={<AppHeader title={TITLE} back />}>
        <Loading />
      </Screen>
    );
  }

  // The button waits for loading as well, so that nothing is sent while the options for another
  // sport are still on their way.
  const bar = (
    <BottomBar style={styles.bar}>
      <Text style={prose.footnote}>
        {working
          ? '上传并提交成功后会提醒你，之后无需停留在此页面'
          : '提交后在后台分析，结果会自动保存到分析记录'}
      </Text>
      <Button
        title="开始分析"
        size="lg"
        disabled={!video || loading}
        loading={working}
        loadingTitle={stage === 'upload' ? '上传中…' : '提交后台分析…'}
        onPress={start}
      />
    </BottomBar>
  );

  return (
    <Screen scroll header={<AppHeader title={TITLE} back />} footer={bar}>
      {!!error && <RetryLine error={error} onRetry={reload} />}
      <Block
        title="给谁分析"
        aside={<TextAction label="管理档案" onPress={() => router.push('/motion/profiles')} />}
      >
        {profiles.length > 0 && (
          <ProfilePicker profiles={profiles} value={profileId} onChange={setChosenId} />
        )}
        <Text style={prose.hint}>
          {person ? `这次的成绩记到「${person.name}」名下。` : options && '先建一个档案。'}
          不同的人各有各的成长曲线，分数不会混在一起。
        </Text>
      </Block>

      <Block
        title="运动项目"
        aside={
          <>
            {loading && <ActivityIndicator size="small" color={colors.primary} />}
            <TextAction
              label={`${options?.sportLabel ?? '网球'} · 换项目`}
              onPress={() => setSportsOpen(true)}
            />
          </>
        }
      >
        <Text style={prose.hint}>球类、中考体育、体育舞蹈、台球、健身…… 每个项目有自己的评分维度。</Text>
      </Block>

      <Block title="分析哪个动作">
        <KeyChips
          options={options?.shotTypes.length ? options.shotTypes : ANY_SHOT}
          value={shotType}
          onChange={chooseShot}
        />
        <Text style={prose.hint}>
          {shotType === 'all'
            ? '视频里出现的动作会各打一套分。'
            : '只评这一种动作；一段里有好几种动作就选「全部动作」。'}
        </Text>
        {camera && <CameraGuidance sport={sport} shotType={shotType} camera={camera} />}
      </Block>

      <Block title="动作视频">
        {video ? (
          <>
            <ClipPicker
              {...video}
              {...clip}
              maxClipMs={maxClipSec * 1000}
              onChange={(from, to) => setTrimmed({ start: from, end: to })}
            />
            <Button
              title="换一个视频"
              icon="swap-horizontal"
              variant="ghost"
              size="sm"
              disabled={working}
              onPress={() => setVideo(null)}
            />
          </>
        ) : (
          <>
            <Pressable role="button" aria-label="从相册选视频" onPress={pick} style={styles.pick}>
              <Icon name="images-outline" size={30} color={colors.primary} />
              <Text style={textStyles.link}>从相册选视频</Text>
            </Pressable>
            <Text style={prose.hint}>还没拍？先用手机自带相机录一段，再回来从相册选。</Text>
          </>
        )}
      </Block>

      <Block title="怎么拍分析得更准">
        {options?.tips.map((tip, n) => (
          <Text key={tip} style={prose.detail}>
            {n + 1}. {tip}
          </Text>
        ))}
      </Block>

      <Sheet visible={sportsOpen} title="选择运动项目" onClose={() => setSportsOpen(false)}>
        <View style={styles.groups}>
          {options?.sportGroups.map(({ group, sports }) => (
            <KeyChips
              key={group}
              label={group}
              options={sports}
              value={sport}
              onChange={(key) => {
                // The sheet closes in the same tap and does not wait for the new sport's options.
                // Their progress shows as the small spinner beside the sport.
                chooseSport(key);
                setSportsOpen(false);
              }}
            />
          ))}
        </View>
      </Sheet>
    </Screen>
  );
}

export default withMotionLogin(TITLE, MotionNewScreen);

const styles = StyleSheet.create({
  bar: { gap: spacing.sm },
  pick: {
    height: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.primary,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  groups: { gap: spacing.lg },
});
