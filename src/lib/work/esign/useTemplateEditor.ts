import { useShallow } from 'zustand/react/shallow';

import { mayEditTemplates } from '@/lib/work/esign/templates';
import { useWorkStore } from '@/lib/workSession/workStore';

/** The current user, as the rules about editing templates need them. */
export const useTemplateEditor = () =>
  useWorkStore(
    useShallow(({ portal, stadiumId, access }) => ({
      portal,
      stadiumId,
      hasPermission: mayEditTemplates(access),
    })),
  );
