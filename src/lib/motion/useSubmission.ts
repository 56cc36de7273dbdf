import { useState } from 'react';

import { showAlert } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { uploadMedia } from '@/lib/upload/uploadMedia';

import { analyzeMotion } from './api';
import type { MotionClip } from './types';

const ACCEPTED =
  '视频已上传，现在正在后台分析。你可以离开页面或把 App 切到后台，稍后到「动作分析 → 分析记录」查看结果。';

/**
 * Uploads a video and requests its analysis. Both go on if the member leaves the screen, and the outcome is still
 * reported.
 */
export function useSubmission() {
  const leadOn = useLeadOn();
  const { run } = useAction();
  const [stage, setStage] = useState<'' | 'upload' | 'submit'>('');

  async function handOver(profileId: string) {
    await showAlert('正在后台分析', ACCEPTED, [{ text: '查看分析记录' }]);
    leadOn({ pathname: '/motion', params: { profile_id: profileId } });
  }

  async function send(uri: string, clip: Omit<MotionClip, 'videoUrl'>) {
    setStage('upload');
    try {
      const videoUrl = await uploadMedia(uri, 'video', `motion-${Date.now()}.mp4`);
      setStage('submit');
      return await analyzeMotion({ ...clip, videoUrl });
    } finally {
      setStage('');
    }
  }

  const submit = (uri: string, clip: Omit<MotionClip, 'videoUrl'>, onAccepted: () => void) =>
    void run({
      request: () => send(uri, clip),
      onMade({ profileId }) {
        onAccepted();
        return handOver(profileId);
      },
      onError: '提交失败',
    });

  return { stage, submit };
}
