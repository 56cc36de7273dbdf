import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { alertError, Button, colors, showAlert, spacing } from '@/components/ui';
import { VoiceRecorder } from '@/components/voice/VoiceRecorder';
import { createAudioPlayer, playEvenWhenSilent } from '@/lib/device/audio';
import type { AudioPlayer } from '@/lib/device/audio.types';
import { askForPhotos, pickMedia } from '@/lib/device/pickMedia';
import { useVideoPlayer } from '@/lib/device/useVideoPlayer';
import { VideoSurface } from '@/lib/device/video';
import { getVideoDurationSeconds } from '@/lib/device/videoDuration';
import { settings } from '@/lib/settings';
import { uploadMedia } from '@/lib/upload/uploadMedia';

import { Section, Specimen } from '../../Section';

const seeded = (file: string) => `${settings.apiBase}/pictures/${file}`;

export default function Media() {
  return (
    <Section title="视频与语音">
      <VideoSpecimen />
      <VoiceSpecimens />
    </Section>
  );
}

function VideoSpecimen() {
  const player = useVideoPlayer(seeded('clips/tennis-forehand.mp4'), { positionEveryMs: 100 });
  const [status, setStatus] = useState('loading');
  const [position, setPosition] = useState(0);
  const [hasFrame, setHasFrame] = useState(false);
  const [picked, setPicked] = useState('');

  useEffect(() => player?.on('status', setStatus), [player]);
  useEffect(() => player?.on('position', setPosition), [player]);
  useEffect(() => player?.on('source', () => setHasFrame(false)), [player]);

  async function upload() {
    const [video] = (await askForPhotos()) ? await pickMedia({ kind: 'video' }) : [];
    if (!video) return;
    setPicked(`${video.fileName} · ${video.durationMs} ms · ${await getVideoDurationSeconds(video.uri)} 秒`);
    player?.replace(await uploadMedia(video.uri, 'video', 'clip.mp4'));
  }

  return (
    <Specimen name="VideoSurface" onCard>
      {player && <VideoSurface player={player} onFirstFrame={() => setHasFrame(true)} style={styles.video} />}
      <Text>{`${status} · ${hasFrame ? '有画面' : '无画面'}`}</Text>
      <Text>{`播放到 ${Math.floor(position)} 秒`}</Text>
      <Text>{picked}</Text>
      <View style={styles.row}>
        <Button title="播放" onPress={() => player?.play()} />
        <Button title="暂停" onPress={() => player?.pause()} />
        <Button title="跳到 5 秒" onPress={() => player?.seek(5)} />
        <Button
          title="上传"
          onPress={() => upload().catch((error) => alertError('上传失败', error, '请重试'))}
        />
      </View>
    </Specimen>
  );
}

function VoiceSpecimens() {
  const [voice, setVoice] = useState(seeded('voices/on-my-way.wav'));
  const [outcome, setOutcome] = useState('');
  const player = useRef<AudioPlayer>(null);

  useEffect(() => () => player.current?.release(), []);

  async function listen() {
    await playEvenWhenSilent();
    player.current?.release();
    player.current = createAudioPlayer(voice, ({ playing, finished, failed }) => {
      if (playing || finished || failed) setOutcome(failed ? '播放失败' : finished ? '播放完毕' : '正在播放');
    });
    player.current.play();
  }

  const handlers = {
    onSendVoice(uri: string, seconds: number, format: string) {
      setVoice(uri);
      setOutcome(`语音：${seconds} 秒 ${format}`);
    },
    onSendText: (text: string) => setOutcome(`文字：${text}`),
    onError: (message: string) => void showAlert('提示', message),
  };

  return (
    <>
      <Specimen name="AudioPlayer" onCard>
        <Text>{outcome}</Text>
        <Button title="听语音" onPress={listen} />
      </Specimen>
      <Specimen name="VoiceRecorder" onCard>
        <View style={styles.row}>
          <VoiceRecorder {...handlers} label="按住 听写" textOnly />
          <VoiceRecorder {...handlers} label="不可用" disabled />
        </View>
        <VoiceRecorder {...handlers} />
      </Specimen>
    </>
  );
}

const styles = StyleSheet.create({
  video: { height: 190, backgroundColor: colors.black },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
