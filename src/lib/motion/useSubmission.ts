import { router, useNavigation } from 'expo-router';
import { useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { isRefusal } from '@/lib/http/refusal';
import { useAction } from '@/lib/load/useAction';
import { uploadMedia } from '@/lib/upload/uploadMedia';

import { analyzeMotion } from './api';
import type { MotionClip } from './types';

const ACCEPTED =
  '视频已上传，现在正在后台分析。你可以离开页面或把 App 切到后台，稍后到「动作分析 → 分析记录」查看结果。';

/** Uploads a video and asks for its analysis. Leaving the screen stops neither, and the outcome is still told. */
export function useSubmission() {
  const screen = useNavigation();
  const { run } = useAction();
  const [stage, setStage] = useState<'' | 'upload' | 'submit'>('');

  async function handOver(profileId: string) {
    const pressed = await showAlert('正在后台分析', ACCEPTED, [{ text: '查看分析记录' }]);
    const home = { pathname: '/motion', params: { profile_id: profileId } };
    // By now the member may be in the middle of something else, which must not be replaced.
    if (screen.isFocused()) router.dismissTo(home);
    else if (pressed) router.navigate(home);
  }

  function submit(uri: string, clip: Omit<MotionClip, 'videoUrl'>) {
    let uploaded = false;
    void run({
      async request() {
        setStage('upload');
        const videoUrl = await uploadMedia(uri, 'video', `motion-${Date.now()}.mp4`);
        uploaded = true;
        setStage('submit');
        const { profileId } = await analyzeMotion({ ...clip, videoUrl });
        await handOver(profileId);
      },
      onError(error) {
        setStage('');
        if (!uploaded || isRefusal(error)) {
          alertError('提交失败', error);
        } else {
          void showAlert('未能确认是否已提交', '请先到「动作分析 → 分析记录」看一看，没有这一条再重新提交。');
        }
      },
    });
  }

  return { stage, submit };
}
