/*
 * Opens the shared trials screen in its `coach` mode, adding no state.
 */
import { TrialsScreen } from '@/components/work/trials/TrialsScreen';

export default function CoachTrialsScreen() {
  return <TrialsScreen mode="coach" />;
}
