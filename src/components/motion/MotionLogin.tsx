/*
 * Puts a login prompt in place of content that needs a login, as a card, a whole page or a wrapper
 * around a screen.
 */
import { router } from 'expo-router';
import type { ComponentType } from 'react';
import { Text } from 'react-native';

import { AppHeader, Block, Button, Screen } from '@/components/ui';
import { useMotionLogin } from '@/lib/motion/useMotionLogin';

import { prose } from './Remark';

export function MotionLoginCard() {
  return (
    <Block icon="person-circle-outline" title="登录后使用动作分析">
      <Text style={prose.detail}>分析视频、看成绩和成长档案都要先登录，登录后自动回到这里</Text>
      <Button title="去登录" onPress={() => router.push('/login')} />
    </Block>
  );
}

export function MotionLoginPage({ title }: { title: string }) {
  return (
    <Screen scroll header={<AppHeader title={title} back />}>
      <MotionLoginCard />
    </Screen>
  );
}

/**
 * Call this at module level: a call during render would make a new component type each time and
 * lose the screen's state. `Content` is mounted only while no login is needed, so its hooks do not
 * run before that, and it gets no props.
 */
export function withMotionLogin(title: string, Content: ComponentType) {
  return function GatedScreen() {
    return useMotionLogin().needLogin ? <MotionLoginPage title={title} /> : <Content />;
  };
}
