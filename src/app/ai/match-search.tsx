import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AIFilterHeader } from '@/components/match/AIFilterHeader';
import { AIMatchFlow } from '@/components/match/AIMatchFlow';
import { AITimeRange } from '@/components/match/AITimeRange';
import { AIChoiceChips, AIDateStrip, AIHintPill, AIMatchPanel } from '@/components/match/formParts';
import { MatchCard } from '@/components/match/MatchCard';
import { AppHeader, SearchBox, spacing } from '@/components/ui';
import {
  KIND_OPTIONS,
  matchPlays,
  ORDER_OPTIONS,
  OWN_LEVEL_OPTIONS,
  PARTY_OPTIONS,
  type PlayKind,
  type PlayOrder,
} from '@/lib/groupplay/playSearch';
import { useArea } from '@/lib/location/store';
import { formatDateValue, getDateStripOptions } from '@/lib/match/dates';
import { formatHour } from '@/lib/match/hours';
import { KM_DISTANCE_OPTIONS } from '@/lib/match/options';
import { useHourWindow } from '@/lib/match/useHourWindow';
import { sportName } from '@/lib/sports/catalogue';

export default function MatchSearchScreen() {
  const { cityCode, lat, lon } = useArea();
  const [days] = useState(() => getDateStripOptions());
  const [sportTypeId, setSport] = useState<number>();
  const [typed, setTyped] = useState('');
  const [date, setDate] = useState(() => formatDateValue(new Date()));
  const hours = useHourWindow(date, [18, 21]);
  const [distance, setDistance] = useState(5);
  const [peopleCount, setPeopleCount] = useState(1);
  const [order, setOrder] = useState<PlayOrder>('smart');
  const [kind, setKind] = useState<PlayKind>('all');
  const [level, setLevel] = useState(0);

  const { startHour, endHour } = hours;
  const [keyword, timeStart, timeEnd] = [typed.trim(), formatHour(startHour), formatHour(endHour)];
  const query = { cityCode, lat, lon, sportTypeId, keyword, date, timeStart, timeEnd, distance, peopleCount };
  const conditions = [
    cityCode,
    lat,
    lon,
    sportTypeId ?? 0,
    date,
    startHour,
    endHour,
    distance,
    peopleCount,
    order,
    keyword,
  ];
  const summary = [
    sportName(sportTypeId) || '全部',
    `${days.find((day) => day.value === date)?.secondary} ${timeStart}–${timeEnd}`,
    `需${PARTY_OPTIONS[peopleCount]?.label}`,
  ];

  const form = (
    <>
      <View style={styles.filters}>
        <AIFilterHeader note="定位用于匹配附近可加入球局" sport={sportTypeId} onSport={setSport} />
      </View>
      <AIMatchPanel>
        <SearchBox query={typed} placeholder="搜索球局 / 场馆" onChange={setTyped} style={styles.keyword} />
        <AIDateStrip label="日期" value={date} options={days} onChange={setDate} />
        <AITimeRange label="时段" {...hours} />
        <AIChoiceChips label="范围" options={KM_DISTANCE_OPTIONS} value={distance} onChange={setDistance} />
        <AIChoiceChips
          label="需要名额"
          options={PARTY_OPTIONS}
          value={peopleCount}
          onChange={setPeopleCount}
        />
        <AIChoiceChips label="排序" options={ORDER_OPTIONS} value={order} onChange={setOrder} />
        <AIChoiceChips label="球局类型" options={KIND_OPTIONS} value={kind} onChange={setKind} />
        <AIChoiceChips label="我的水平" options={OWN_LEVEL_OPTIONS} value={level} onChange={setLevel} />
      </AIMatchPanel>
    </>
  );

  return (
    <AIMatchFlow
      header={<AppHeader back title="AI 智能找局" subtitle="按条件匹配可加入球局" />}
      form={form}
      conditionKey={conditions.join('-')}
      matchingLabel="AI 正在为你找局"
      summary={<AIHintPill text={summary.join(' · ')} />}
      fetcher={(page) => matchPlays(query, { order, kind, level }, page)}
      keyExtractor={(play) => String(play.id)}
      renderItem={(play) => <MatchCard g={play} />}
      emptyTitle="暂无匹配球局"
      emptyText="换个时段、项目或人数再试试"
    />
  );
}

const styles = StyleSheet.create({
  // The header brings its own padding.
  filters: { margin: -spacing.lg, marginBottom: -spacing.md },
  keyword: { marginVertical: 0 },
});
