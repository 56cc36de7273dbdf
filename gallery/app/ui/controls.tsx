import { useState } from 'react';

import {
  AppHeader,
  Avatar,
  Block,
  Button,
  Card,
  Chip,
  ChipGroup,
  ChipRow,
  FallbackImage,
  IconButton,
  IconLine,
  InfoLine,
  Picture,
  QuickGrid,
  RatingStars,
  Segmented,
  SettingGroup,
  SettingRow,
  SideScroller,
  spacing,
  TextField,
} from '@/components/ui';
import { FilterRow, KV } from '@/components/work/kit';

import { FUNCTIONS } from '../../functions';
import { AVATAR, COURTS } from '../../pictures';
import { announce, Section, Specimen } from '../../Section';

const VARIANTS = ['primary', 'soft', 'outline', 'ghost', 'dark'] as const;
const SPORTS = ['网球', '羽毛球', '篮球', '足球', '乒乓球', '游泳', '匹克球'];
const TABS = ['全部', '待支付', '已完成'].map((label, value) => ({ value, label }));
const THUMBNAIL = { width: 96, height: 64, borderRadius: 8 };

export default function Controls() {
  const [sport, setSport] = useState('网球');
  const [indoor, setIndoor] = useState(true);
  const [tab, setTab] = useState(0);
  const share = <IconButton icon="share-outline" label="分享" onPress={announce('分享')} />;

  return (
    <Section header={<AppHeader back title="基础控件" subtitle="会员端" right={share} />}>
      <Specimen name="Button" onCard>
        <FilterRow>
          {VARIANTS.map((variant) => (
            <Button key={variant} size="sm" variant={variant} title="预订" onPress={announce(variant)} />
          ))}
        </FilterRow>
        <FilterRow>
          <Button icon="add" title="发起约球" onPress={announce('发起约球')} />
          <Button disabled title="已约满" />
          <Button loading title="提交" />
        </FilterRow>
        <Button size="lg" fullWidth title="立即支付" onPress={announce('立即支付')} />
      </Specimen>
      <Specimen name="Chip, ChipRow, Segmented" onCard>
        <ChipRow>
          {SPORTS.map((name) => (
            <Chip key={name} label={name} selected={name === sport} onPress={() => setSport(name)} />
          ))}
        </ChipRow>
        <FilterRow>
          <Chip checkbox size="sm" label="室内" selected={indoor} onPress={() => setIndoor(!indoor)} />
          <Chip disabled size="sm" label="有灯光" />
        </FilterRow>
        <Segmented options={TABS} value={tab} onChange={setTab} />
      </Specimen>
      <Specimen name="TextField" onCard>
        <TextField label="昵称" placeholder="请输入昵称" />
        <TextField label="手机号" value="138****0001" editable={false} />
        <TextField label="留言" placeholder="想对教练说的话" multiline />
      </Specimen>
      <Specimen name="Avatar, RatingStars, Picture, FallbackImage" onCard>
        <FilterRow>
          <Avatar uri={AVATAR} name="林晓雨" size={56} />
          <Avatar name="周子航" />
          <Avatar />
          <RatingStars score={35} />
        </FilterRow>
        <FilterRow>
          <Picture uri={COURTS[0]} style={THUMBNAIL} />
          <FallbackImage sources={['/pictures/gone.webp', COURTS[1]]} style={THUMBNAIL} />
          <Picture style={THUMBNAIL} />
        </FilterRow>
      </Specimen>
      <Specimen name="SideScroller">
        <SideScroller gap={spacing.sm}>
          {SPORTS.map((name, index) => (
            <Card key={name} padded onPress={announce(name)}>
              <Picture uri={COURTS[index % COURTS.length]} style={THUMBNAIL} />
              <KV k={name} v="¥80" />
            </Card>
          ))}
        </SideScroller>
      </Specimen>
      <Specimen name="Card">
        <Card padded onPress={announce('订单')}>
          <KV k="1 号场 19:00-20:00" v="¥120.00" />
        </Card>
      </Specimen>
      <Specimen name="Block, InfoLine, IconLine, ChipGroup">
        <Block title="课程信息" aside={<IconLine icon="eye-outline" text="128" />}>
          <InfoLine icon="time-outline" text="周六 19:00-20:30" />
          <ChipGroup label="状态" options={TABS} value={tab} onChange={setTab} />
        </Block>
      </Specimen>
      <Specimen name="SettingGroup, SettingRow">
        <SettingGroup title="账号">
          <SettingRow icon="call-outline" label="手机号" value="138****0001" onPress={announce('手机号')} />
          <SettingRow label="版本" hint="已是最新版本" value="1.0.0" />
          <SettingRow destructive label="退出登录" onPress={announce('退出登录')} />
        </SettingGroup>
      </Specimen>
      <Specimen name="QuickGrid">
        <QuickGrid items={FUNCTIONS} />
      </Specimen>
    </Section>
  );
}
