/*
 * Shows the shared trials list in its sales mode.
 */
import { TrialsScreen } from '@/components/work/trials/TrialsScreen';

export default function SalesTrialsScreen() {
  return <TrialsScreen mode="sales" />;
}
