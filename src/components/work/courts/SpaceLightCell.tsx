/*
 * Shows whether a court's light is on, with any time text, and sends commands to switch it. Each
 * command goes through one shared action: the user confirms, the request is sent, and a receipt
 * that is not yet confirmed brings up a notice that the device has still to answer. The light
 * shown comes from the parent's data and a local clock, so a command does not change the icon by
 * itself; the reload asks the parent for fresh data.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Icon, IconButton, Sheet, showAlert, textStyles } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { isSwitchedOn, LIGHT_ROW_H, lightIsOn, lightTimeText } from '@/lib/work/courts/lights';
import type { LightReceipt, SpaceLight } from '@/lib/work/courts/types';
import { useLightClock } from '@/lib/work/courts/useSpaceLights';
import * as businessApi from '@/lib/work/facades/businessApi';

import { DelayChips } from './DelayChips';

interface SpaceLightCellProps {
  light: SpaceLight;
  /**
   * Without it the bulb still shows the state but cannot be pressed, and the timer button is left
   * out.
   */
  canControl: boolean;
  onChanged: () => unknown;
}

/** A court's light, under its name on the grid. */
export function SpaceLightCell({ light, canControl, onChanged }: SpaceLightCellProps) {
  // Each light has a clock of its own, or the whole grid would be drawn again every second.
  const { now, wind } = useLightClock(isSwitchedOn(light));
  const action = useAction();
  const [pickingDelay, setPickingDelay] = useState(false);
  // Worked out from the light and the current time together, so the cell can change as the clock
  // moves on without new data.
  const isOn = lightIsOn(light, now);
  const time = lightTimeText(light, now);

  // Switching on, switching off and the timed start all pass through here, so one busy flag locks
  // both buttons while any of them runs.
  const command = (message: string, request: () => Promise<LightReceipt>) =>
    action.run({
      confirm: { title: '提示', message },
      request,
      // The command went out, but the lamp has not confirmed it, so the user is told to refresh
      // later.
      onMade({ confirmed }) {
        if (!confirmed) void showAlert('指令已发送', '正在等待灯控设备回执，稍后刷新查看状态。');
      },
      onError: '操作失败',
      // The cell's own clock is wound before the parent is asked to reload, and the parent's
      // result is returned to the action.
      reload() {
        wind();
        return onChanged();
      },
    });

  // The question follows the state on screen: a lit bulb asks to switch off, a dark one to switch
  // on with no time limit.
  const flip = () =>
    isOn
      ? command('确定关灯？', () => businessApi.closeSpaceLight(light.id))
      : command('确定开灯？', () => businessApi.openSpaceLight(light.id));

  // The delay sheet closes first, so that it does not lie over the confirm question. Choosing 30
  // asks about switching off after 30 minutes and sends 30 with the request.
  function openFor(minutes: number) {
    setPickingDelay(false);
    void command(`确定开灯？${minutes} 分钟后自动关灯。`, () =>
      businessApi.openSpaceLight(light.id, minutes),
    );
  }

  return (
    <View style={styles.cell}>
      <View style={styles.buttons}>
        <Pressable
          role="button"
          aria-label={`${light.name}${isOn ? '已开灯，点击关灯' : '已关灯，点击开灯'}`}
          disabled={!canControl || action.busy}
          onPress={flip}
          style={styles.button}
        >
          <Icon
            name={isOn ? 'bulb' : 'bulb-outline'}
            size={17}
            color={isOn ? colors.amber : colors.inkTertiary}
          />
        </Pressable>
        {canControl && (
          <IconButton
            icon="timer-outline"
            label={`${light.name}倒计时开灯`}
            size={17}
            color={colors.inkSecondary}
            disabled={action.busy}
            onPress={() => setPickingDelay(true)}
            style={styles.button}
          />
        )}
      </View>
      {!!time && (
        <Text allowFontScaling={false} style={styles.time}>
          {time}
        </Text>
      )}
      {pickingDelay && <SpaceLightDelaySheet onClose={() => setPickingDelay(false)} onConfirm={openFor} />}
    </View>
  );
}

/**
 * Mounted only while a delay is being picked, so it opens with nothing chosen each time.
 */
function SpaceLightDelaySheet({
  onClose,
  onConfirm,
}: {
  onClose: () => void;
  onConfirm: (minutes: number) => void;
}) {
  // Null, like zero, keeps the confirm button disabled. The check in onPress also narrows the type
  // to a number.
  const [minutes, setMinutes] = useState<number | null>(null);
  return (
    <Sheet
      visible
      placement="center"
      title="倒计时模式开灯"
      onClose={onClose}
      footer={
        <Button title="确定" fullWidth disabled={!minutes} onPress={() => minutes && onConfirm(minutes)} />
      }
    >
      <DelayChips value={minutes} onPick={setMinutes} />
      <Hint>到时间后灯会自动关闭。</Hint>
    </Sheet>
  );
}

/**
 * The time sits at the bottom of the cell and ignores touches, so a tap on it reaches the button
 * in the same place.
 */
const styles = StyleSheet.create({
  cell: { height: LIGHT_ROW_H, alignItems: 'center', justifyContent: 'flex-end' },
  // The buttons switch real lamps, so they are large: each takes half the column and the whole row, over the time too.
  buttons: { position: 'absolute', inset: 0, flexDirection: 'row' },
  button: {
    flex: 1,
    width: 'auto',
    height: LIGHT_ROW_H,
    alignItems: 'center',
    justifyContent: 'flex-start',
    paddingTop: 3,
  },
  time: {
    ...textStyles.micro,
    lineHeight: 12,
    color: colors.amber,
    fontVariant: ['tabular-nums'],
    pointerEvents: 'none',
  },
});
