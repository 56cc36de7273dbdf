/*
 * Lists the lights with their running countdowns and switches them on or off. Lights and spaces
 * load separately, and a clock supplies the current time from which rows and the status filter are
 * worked out. Switching on first asks for a duration, while switching off is sent at once; both go
 * through one command helper that reports the result and refreshes. The switches mirror loaded
 * data and hold no state of their own.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Empty, Loading, Sheet, showAlert, spacing, textStyles, Toggle } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { DelayChips } from '@/components/work/courts/DelayChips';
import { Hint, ReportFilterBar, singleFilter, useStadiumNames, WorkScreen } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { LIGHT_STATUS_OPTIONS } from '@/lib/work/courts/labels';
import {
  lightRights,
  lightRowView,
  lightsJustExpired,
  lightsTicking,
  lightSwitchIntent,
  visibleLights,
} from '@/lib/work/courts/lights';
import type { LightReceipt, SpaceLight } from '@/lib/work/courts/types';
import { useLightClock } from '@/lib/work/courts/useSpaceLights';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as lightsApi from '@/lib/work/facades/lightsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useHqStadiumIds } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '灯控管理';

/** The time that a device needs to report that its countdown has ended. */
const RECEIPT_MS = 1500;

export default function LightsScreen() {
  return (
    <RightsScope>
      <Lights />
    </RightsScope>
  );
}

function Lights() {
  const { canControl } = lightRights(useWorkStore((s) => s.access));
  const isHq = useWorkStore((s) => s.portal === 'hq');
  const hqStoreIds = useHqStadiumIds();
  const storeNames = useStadiumNames();
  const [status, setStatus] = useState('');
  // The light waiting for a duration; while it is set, the sheet is open and nothing has been sent
  // yet.
  const [toLight, setToLight] = useState<SpaceLight | null>(null);
  const { busy, run } = useAction();

  const lights = useWorkQuery(lightsApi.spaceLights, [], { cached: true });
  const spaces = useWorkQuery(businessApi.spaces, [], { cached: true });
  // Rows wait for both queries, because a light carries only a spaceId and its space name comes
  // from the second one.
  const loading = lights.loading || spaces.loading;
  const all = lights.data ?? [];
  // On a tick in which a countdown has run out between the previous and the current time, the list
  // is reloaded after 1500 ms. Reloading at once could still fetch the state from before the
  // device's report.
  const { now, wind } = useLightClock(lightsTicking(all), (previous, second) => {
    if (lightsJustExpired(all, previous, second)) setTimeout(lights.reload, RECEIPT_MS);
  });
  // Only the hq portal passes its store ids for narrowing; others pass null.
  const shown = loading ? [] : visibleLights(all, status, now, isHq ? hqStoreIds : null);

  // Clock and data are renewed together because a row's state is computed from both. Pulling down
  // and finishing a command both end here.
  function refresh() {
    wind();
    void lights.reload();
  }

  // An unconfirmed receipt isn't treated as an error: the command went out but the device hasn't
  // answered, so the user is told to refresh later instead of being told it succeeded.
  const command = (request: () => Promise<LightReceipt>) =>
    run({
      request,
      onMade: ({ confirmed }) =>
        void (confirmed
          ? showAlert('操作成功')
          : showAlert('指令已发送', '正在等待灯控设备回执，稍后下拉刷新查看状态。')),
      onError: '操作失败',
      reload: refresh,
    });

  // When a duration is needed, this only opens the sheet. The switch keeps showing the loaded
  // state, so dismissing the sheet needs no undo.
  function flip(light: SpaceLight, next: boolean) {
    if (lightSwitchIntent(next) === 'pick-delay') setToLight(light);
    else void command(() => lightsApi.closeSpaceLight(light.id));
  }

  // Clears the pending light first, so the sheet is gone before the command's result alert
  // appears.
  function openFor(light: SpaceLight, minutes: number) {
    setToLight(null);
    void command(() => lightsApi.openSpaceLight(light.id, minutes));
  }

  // The store name is added for hq only. An unknown space contributes undefined, and the row hides
  // the line when the joined text is empty.
  const placeOf = ({ stadiumId, spaceId }: SpaceLight) =>
    joined([isHq && storeNames.get(stadiumId ?? 0), spaces.data?.find(({ id }) => id === spaceId)?.name]);

  // An error shows its hint in place of the empty state, so a failed load doesn't read as having
  // no lights. The empty text differs too: with a status chosen it blames the filter, otherwise it
  // explains where devices are added.
  return (
    <WorkScreen title={TITLE} onRefresh={refresh} refreshing={lights.refreshing}>
      <ReportFilterBar
        items={[singleFilter('status', '全部状态', LIGHT_STATUS_OPTIONS, status, setStatus)]}
      />
      {!canControl && <Hint>当前账号只能查看灯的状态，不能开关灯。</Hint>}
      {!!lights.error && <Hint tone="warn">{`${lights.error}，下拉重试`}</Hint>}
      {shown.map((light) => (
        <LightRow
          key={light.id}
          light={light}
          now={now}
          place={placeOf(light)}
          disabled={!canControl || busy}
          onFlip={(next) => flip(light, next)}
        />
      ))}
      {loading && <Loading />}
      {shown.length === 0 && !loading && !lights.error && (
        <Empty
          icon="bulb-outline"
          title="暂无灯控设备"
          text={status ? '没有符合这个状态的灯' : '灯控设备需要先在网页后台的物联管理里添加'}
        />
      )}
      {toLight && (
        <Sheet visible placement="center" title="倒计时模式开灯" onClose={() => setToLight(null)}>
          <Text style={textStyles.detailMuted}>{`${toLight.name}：选好时长就开灯，到时间自动关。`}</Text>
          <DelayChips onPick={(minutes) => openFor(toLight, minutes)} />
        </Sheet>
      )}
    </WorkScreen>
  );
}

interface LightRowProps {
  light: SpaceLight;
  now: number;
  place: string;
  /**
   * Covers both a missing right to control and a command in progress, and since busy is shared,
   * one command locks the switches of all rows.
   */
  disabled: boolean;
  onFlip: (next: boolean) => void;
}

/**
 * Derives everything from the light and the time passed in, so each new now redraws the countdown.
 * Its digits use tabular figures, which keeps the text from shifting as the numbers change.
 */
function LightRow({ light, now, place, disabled, onFlip }: LightRowProps) {
  const { on, countdown, sn } = lightRowView(light, now);
  return (
    <Card role="group" aria-label={light.name} style={styles.row}>
      <View style={styles.texts}>
        <Text style={textStyles.title}>{light.name}</Text>
        <Text selectable style={textStyles.captionFaint}>
          {sn}
        </Text>
        {!!place && <Text style={textStyles.captionMuted}>{place}</Text>}
      </View>
      <View style={styles.control}>
        <Toggle
          label={`${light.name}，${on ? '已开灯' : '已关灯'}`}
          value={on}
          disabled={disabled}
          onChange={onFlip}
        />
        {!!countdown && <Text style={styles.countdown}>{countdown}</Text>}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
  },
  texts: { flex: 1, gap: 3 },
  control: { alignItems: 'flex-end', gap: spacing.xs },
  countdown: { ...textStyles.caption, color: colors.amber, fontVariant: ['tabular-nums'] },
});
