import { Hint } from '@/components/work/kit';
import { useScopeText } from '@/lib/work/core/useScopeText';

/** Whoever comes from a notice may look for what lies at another store. */
export const ScopeLine = () => <Hint lines={0}>{`当前显示：${useScopeText()}`}</Hint>;
