import { useState } from 'react';

import { AIMatchBanner } from '@/components/match/AIMatchBanner';
import { AIMatchFlow } from '@/components/match/AIMatchFlow';
import { AITimeRange } from '@/components/match/AITimeRange';
import {
  AIChoiceChips,
  AIDateStrip,
  AIHintPill,
  AIMatchPanel,
  AIMultiChoiceChips,
} from '@/components/match/formFields';
import { MatchCard } from '@/components/match/MatchCard';
import { AppHeader, showAlert } from '@/components/ui';
import { searchGroupPlays } from '@/lib/groupplay/api';
import { getDateStripOptions } from '@/lib/match/dates';
import { formatHour } from '@/lib/match/hours';
import { KM_DISTANCE_OPTIONS } from '@/lib/match/options';
import { useHourWindow } from '@/lib/match/useHourWindow';

import { announce } from '../../Section';
import { useStoredSession } from '../../useStoredSession';

const WISHES = ['室内', '有淋浴', '可停车'].map((wish) => ({ label: wish, value: wish }));

export default function Matching() {
  useStoredSession();
  const [days] = useState(() => getDateStripOptions());
  const [day, setDay] = useState(days[1]?.value ?? '');
  const [distance, setDistance] = useState(0);
  const [wishes, setWishes] = useState(['室内']);
  const hours = useHourWindow(day, [18, 21]);
  const summary = `${day} ${formatHour(hours.startHour)}–${formatHour(hours.endHour)}`;

  function hasWishes() {
    if (wishes.length === 0) void showAlert('请至少选择一项偏好');
    return wishes.length > 0;
  }

  return (
    <AIMatchFlow
      header={<AppHeader title="智能匹配" back />}
      form={
        <>
          <AIMatchBanner subtitle="告诉我时间和距离，帮你找到合适的球局" onPress={announce('去试试')} />
          <AIMatchPanel>
            <AIDateStrip label="日期" value={day} options={days} onChange={setDay} />
            <AITimeRange label="时段" {...hours} />
            <AIChoiceChips
              label="距离"
              value={distance}
              options={KM_DISTANCE_OPTIONS}
              onChange={setDistance}
            />
            <AIMultiChoiceChips
              label="偏好"
              values={wishes}
              options={WISHES}
              onToggle={(wish) =>
                setWishes(wishes.includes(wish) ? wishes.filter((each) => each !== wish) : [...wishes, wish])
              }
            />
          </AIMatchPanel>
        </>
      }
      summary={<AIHintPill text={summary} />}
      conditionKey={summary}
      onStart={hasWishes}
      fetcher={(page) => searchGroupPlays({ page, date: day })}
      renderItem={(play) => <MatchCard g={play} />}
      keyExtractor={(play) => String(play.id)}
      emptyTitle="暂无匹配球局"
      emptyText="换个日期再试试"
    />
  );
}
