import { router, usePreventRemove } from 'expo-router';
import { useReducer, useState } from 'react';

import { ConfirmPlaySheet } from '@/components/groupplay/create/ConfirmPlaySheet';
import { FeeCard, LevelCard, PlayersCard, WordsCard } from '@/components/groupplay/create/formCards';
import { WhenWhereCard } from '@/components/groupplay/create/WhenWhereCard';
import { AILocationHeader } from '@/components/match/AILocationHeader';
import { AIMatchBanner } from '@/components/match/AIMatchBanner';
import { AIChoiceChips, AIFormHead } from '@/components/match/formFields';
import { AppHeader, BottomBar, Button, Card, confirmAction, Screen, showAlert } from '@/components/ui';
import { playsChanged } from '@/lib/groupplay/changes';
import {
  blankPlay,
  changePlay,
  datedPlay,
  nextProposal,
  playBody,
  validatePlay,
  wishedPlay,
} from '@/lib/groupplay/playDraft';
import { createGroupPlay } from '@/lib/groupplay/userPlayApi';
import { useAction } from '@/lib/load/useAction';
import { useOpenedAt } from '@/lib/load/useNow';
import { useLocationStore } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { requireAuth } from '@/lib/session/authStore';
import { SPORTS } from '@/lib/sports/catalogue';

const SPORT_OPTIONS = SPORTS.map(({ id, name }) => ({ value: id, label: name }));

const DROP_QUESTION = {
  title: '放弃发起球局？',
  message: '已填写的内容将会丢失。',
  cancelText: '继续填写',
  confirmText: '放弃',
  destructive: true,
};

export default function GroupCreateScreen() {
  const params = useScreenParams();
  const openedAt = new Date(useOpenedAt());
  const [draft, change] = useReducer(changePlay, params, (wish) =>
    changePlay(blankPlay(), wishedPlay(wish, openedAt)),
  );
  const form = datedPlay(draft, openedAt);
  const [blank] = useState(draft);
  const [made, setMade] = useState(false);
  const [confirming, setConfirming] = useState(false);
  const action = useAction();
  const leadOn = useLeadOn();

  usePreventRemove(draft !== blank && !made, async ({ repeat }) => {
    if (action.busy) return void showAlert('正在处理', '请等待当前操作完成');
    if (await confirmAction(DROP_QUESTION)) repeat();
  });

  function askConfirm() {
    if (!requireAuth()) return;
    const fault = validatePlay(form);
    if (fault) void showAlert('提示', fault);
    else setConfirming(true);
  }

  function submit() {
    setConfirming(false);
    void action.run({
      request: () => createGroupPlay(playBody(form, useLocationStore.getState())),
      announces: playsChanged,
      async onMade({ playId }) {
        setMade(true);
        await showAlert('发布成功', '球局已发起，等待球友加入！', [{ text: '查看球局' }]);
        leadOn(playId > 0 ? `/usergroup/${playId}` : '/usergroup', router.replace);
      },
      onError: '发布失败',
    });
  }

  return (
    <Screen
      scroll
      header={<AppHeader back title="AI 组局" subtitle="智能召集球友" />}
      footer={
        <BottomBar>
          <Button fullWidth size="lg" title="发起球局" loading={action.busy} onPress={askConfirm} />
        </BottomBar>
      }
    >
      <AIFormHead>
        <AILocationHeader note="定位用于同城召集球友" />
      </AIFormHead>
      <AIMatchBanner
        title="AI 生成方案"
        subtitle="自动生成标题文案，缺人时优先推荐给附近球友"
        cta="生成"
        onPress={() => change(nextProposal(form))}
      />
      <Card padded>
        <AIChoiceChips
          label="运动项目"
          options={SPORT_OPTIONS}
          value={form.sportId}
          onChange={(sportId) => change({ sportId })}
        />
      </Card>
      <WordsCard form={form} onChange={change} />
      <WhenWhereCard form={form} onChange={change} />
      <LevelCard form={form} onChange={change} />
      <PlayersCard form={form} onChange={change} />
      <FeeCard form={form} onChange={change} />
      <ConfirmPlaySheet
        visible={confirming}
        form={form}
        onClose={() => setConfirming(false)}
        onConfirm={submit}
      />
    </Screen>
  );
}
