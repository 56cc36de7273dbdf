import { router } from 'expo-router';
import { ctx } from 'expo-router/_ctx';

import { AppHeader } from '@/components/ui';
import { FinanceSection, PickRow, WorkScreen } from '@/components/work/kit';

const KITS = { ui: '会员端组件', work: '工作台组件' };

const sectionsOf = (kit: string) =>
  ctx.keys().flatMap((file) => new RegExp(`^\\./${kit}/([a-z][\\w-]*)\\.tsx$`).exec(file)?.[1] ?? []);

export default function Contents() {
  return (
    <WorkScreen header={<AppHeader title="组件一览" />}>
      {Object.entries(KITS).map(([kit, title]) => (
        <FinanceSection key={kit} title={title}>
          {sectionsOf(kit).map((name) => (
            <PickRow key={name} value={name} onPress={() => router.push(`/${kit}/${name}`)} />
          ))}
        </FinanceSection>
      ))}
    </WorkScreen>
  );
}
