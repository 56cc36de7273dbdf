import { Text } from 'react-native';

import { LoadFace } from '@/components/ui';

import { Section, Specimen } from '../../Section';

const IDLE = { data: null, loading: false, error: '', reload: async () => {} };
const ERROR = '网络连接失败，请检查网络';
const COURTS = ['1 号场', '2 号场'];

const LOADS = {
  loading: { ...IDLE, loading: true },
  failed: { ...IDLE, error: ERROR },
  empty: { ...IDLE, data: [] },
  full: { ...IDLE, data: COURTS },
  'full, reload failed': { ...IDLE, data: COURTS, error: ERROR },
};

export default function Faces() {
  return (
    <Section title="加载状态">
      {Object.entries(LOADS).map(([state, load]) => (
        <Specimen key={state} name={`LoadFace: ${state}`} onCard>
          <LoadFace<string[]>
            load={load}
            loadingText="正在查找场地"
            empty={{ title: '暂无场地', text: '换个日期看看' }}
          >
            {(courts) => <Text>{courts.join('、')}</Text>}
          </LoadFace>
        </Specimen>
      ))}
    </Section>
  );
}
