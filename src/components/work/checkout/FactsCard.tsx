import type { ReactNode } from 'react';

import { Card } from '@/components/ui';
import { SectionTitle } from '@/components/work/kit';

/** Rows about the order or its customer, at the top of a page that collects. */
export function FactsCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <>
      <SectionTitle title={title} />
      <Card padded role="group" aria-label={title}>
        {children}
      </Card>
    </>
  );
}
