import { useShallow } from 'zustand/react/shallow';

import { mayEditTemplates } from '@/lib/work/esign/templates';
import { useWorkStore } from '@/lib/workSession/workStore';

/** Who would change a template, and from where. */
export const useTemplateEditor = () =>
  useWorkStore(
    useShallow(({ portal, stadiumId, access }) => ({
      portal,
      stadiumId,
      hasPermission: mayEditTemplates(access),
    })),
  );
