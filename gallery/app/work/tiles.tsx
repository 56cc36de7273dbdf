import { colors } from '@/components/ui';
import { MoneyTile, QuickGrid, StatRow, StatTile } from '@/components/work/kit';

import { FUNCTIONS } from '../../functions';
import { announce, Section, Specimen } from '../../Section';

export default function Tiles() {
  return (
    <Section title="指标与功能">
      <Specimen name="StatTile, MoneyTile">
        <StatRow>
          <MoneyTile
            wide
            label="本月营业额"
            cents={48_632_050}
            delta={12.5}
            onPress={announce('本月营业额')}
          />
          <StatTile label="到店人次" value={12345.6} unit="人次" delta={-3.2} />
          <StatTile label="新增会员" value={0} unit="人" delta={0} deltaLabel="同比" />
          <StatTile label="加载中" value={18} unit="单" delta={5} hint="含体验课" loading />
          <MoneyTile label="退款金额" hint="暂无数据" />
          <StatTile compact label="出勤率" value="92%" tint={colors.teal} />
          <StatTile compact label="待跟进" value={27} unit="条" tint={colors.amber} />
          <MoneyTile compact label="累计储值" cents={1_234_567_890} />
        </StatRow>
      </Specimen>
      <Specimen name="QuickGrid">
        <QuickGrid items={FUNCTIONS} />
      </Specimen>
    </Section>
  );
}
