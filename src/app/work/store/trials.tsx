/*
 * Shows the shared trials screen in its sales mode.
 */
import { TrialsScreen } from '@/components/work/trials/TrialsScreen';

export default function StoreTrialsScreen() {
  return <TrialsScreen mode="sales" />;
}
