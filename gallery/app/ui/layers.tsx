import { useState } from 'react';

import { PostLocationSheet } from '@/components/location/PostLocationSheet';
import {
  ActionSheet,
  alertError,
  Button,
  confirmAction,
  ImagePreviewModal,
  MonthGrid,
  PickList,
  SettingGroup,
  SettingRow,
  Sheet,
  showAlert,
  TextField,
} from '@/components/ui';

import { COURTS } from '../../pictures';
import { announce, Section } from '../../Section';

const CITIES = '北京 上海 广州 深圳 杭州 成都 南京 武汉 西安 长沙'
  .split(' ')
  .map((label) => ({ value: label, label }));
const MAPS = ['步行', '骑行', '驾车', '公交'];
const LAYERS = [
  'Sheet',
  'Sheet center',
  'ActionSheet',
  'PickList',
  'PickList multiple',
  'ImagePreviewModal',
  'PostLocationSheet',
] as const;

const ALERTS = {
  showAlert: () =>
    showAlert('怎么去球馆', '选择一种出行方式', [
      ...MAPS.map((text) => ({ text })),
      { text: '取消', style: 'cancel' },
    ]),
  confirmAction: () => confirmAction({ title: '取消订单', message: '取消后场地将被释放', destructive: true }),
  alertError: () => alertError('支付失败', new Error('余额不足')),
};

export default function Layers() {
  const [open, setOpen] = useState<(typeof LAYERS)[number] | null>(null);
  const [cities, setCities] = useState(['北京']);
  const [month, setMonth] = useState({ year: 2025, month: 5 });
  const [day, setDay] = useState('2025-05-16');
  const close = () => setOpen(null);
  const layer = (name: typeof open) => ({ visible: open === name, onClose: close });

  function pick(chosen: string[]) {
    setCities(chosen);
    close();
  }

  return (
    <Section title="弹层">
      <SettingGroup title="Alerts">
        {Object.entries(ALERTS).map(([name, show]) => (
          <SettingRow key={name} label={name} onPress={show} />
        ))}
      </SettingGroup>
      <SettingGroup title="Sheets">
        {LAYERS.map((name) => (
          <SettingRow key={name} label={name} onPress={() => setOpen(name)} />
        ))}
      </SettingGroup>

      <Sheet {...layer('Sheet')} title="选择日期" footer={<Button title="确定" onPress={close} />}>
        <MonthGrid
          month={month}
          onMonthChange={setMonth}
          today="2025-05-12"
          selected={day}
          isDisabled={(other) => other < '2025-05-12'}
          onPick={setDay}
        />
      </Sheet>
      <Sheet {...layer('Sheet center')} placement="center" title="修改昵称">
        <TextField placeholder="请输入昵称" />
      </Sheet>
      <ActionSheet
        {...layer('ActionSheet')}
        title="这条动态"
        options={[
          { label: '分享', onPress: announce('分享') },
          { label: '删除', destructive: true, onPress: announce('删除') },
        ]}
      />
      <PickList
        {...layer('PickList')}
        title="选择城市"
        options={CITIES}
        clearLabel="不限"
        value={cities[0]}
        onPick={(city) => pick(city ? [city] : [])}
      />
      <PickList
        {...layer('PickList multiple')}
        multiple
        title="选择城市"
        options={CITIES}
        values={cities}
        onConfirm={pick}
      />
      <PostLocationSheet
        {...layer('PostLocationSheet')}
        onSelect={(place) => showAlert('onSelect', JSON.stringify(place))}
      />
      {open === 'ImagePreviewModal' && <ImagePreviewModal urls={COURTS} index={0} onClose={close} />}
    </Section>
  );
}
