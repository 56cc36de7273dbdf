import { StyleSheet, View } from 'react-native';

import { colors, Icon, radius, type IconName } from '@/components/ui';
import {
  accountWorkspaces,
  WORKSPACE_LABEL,
  WORKSPACES,
  type WorkspaceKey,
} from '@/lib/workSession/workspaces';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

import { SwitcherButton } from './SwitcherButton';
import { SwitcherRow } from './SwitcherRow';
import { TopDropdown, useTopDropdown } from './TopDropdown';

const ICONS: Record<WorkspaceKey, IconName> = {
  owner: 'business-outline',
  manager: 'storefront-outline',
  finance: 'pie-chart-outline',
  operations: 'megaphone-outline',
  hr: 'id-card-outline',
  academic: 'school-outline',
  advisor: 'people-outline',
  coach: 'tennisball-outline',
};

/** Switches the workspace, from which the portal follows. */
export function PortalPicker() {
  const account = useWorkStore(selectActiveAccount);
  const workspace = useWorkStore((s) => s.workspace);
  const selectWorkspace = useWorkStore((s) => s.selectWorkspace);
  const { anchor, open, close, visible, top } = useTopDropdown();
  if (!account || !workspace) return null;

  const granted = accountWorkspaces(account);

  function choose(key: WorkspaceKey) {
    close();
    // If the device cannot store the switch, it still holds until the app is closed.
    if (key !== workspace) selectWorkspace(key).catch(() => {});
  }

  return (
    <>
      <SwitcherButton
        ref={anchor}
        icon={ICONS[workspace]}
        label={WORKSPACE_LABEL[workspace]}
        open={visible}
        disabled={granted.length < 2}
        onPress={open}
      />
      <TopDropdown label="切换工作台" visible={visible} top={top} onClose={close}>
        {WORKSPACES.filter(({ key }) => granted.includes(key)).map(({ key, label, hint }) => (
          <SwitcherRow
            key={key}
            label={label}
            hint={hint}
            active={key === workspace}
            left={<Tile icon={ICONS[key]} active={key === workspace} />}
            onPress={() => choose(key)}
          />
        ))}
      </TopDropdown>
    </>
  );
}

function Tile({ icon, active }: { icon: IconName; active: boolean }) {
  return (
    <View style={[styles.tile, active && styles.activeTile]}>
      <Icon name={icon} color={active ? colors.primary : colors.inkSecondary} />
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  activeTile: { backgroundColor: colors.primarySoft },
});
