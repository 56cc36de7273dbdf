import { StyleSheet, Text } from 'react-native';

import { textStyles } from '@/components/ui';
import { usePaneNav } from '@/lib/navigation/pane';
import { captureInvite } from '@/lib/startup/incomingLinks';
import type { SharePage } from '@/lib/startup/linkRules';

/** What a post invites to: staff send invitations here as well, each with the address of its share page. */
export function PostLinks({ pages, color }: { pages: readonly SharePage[]; color: string }) {
  const { push } = usePaneNav();
  return pages.map(({ address, route }, index) => {
    const open = () => {
      captureInvite(address);
      push(route);
    };
    return (
      <Text key={index} role="link" onPress={open} style={[styles.link, { color }]}>
        查看详情
      </Text>
    );
  });
}

const styles = StyleSheet.create({
  link: { ...textStyles.link, alignSelf: 'flex-start' },
});
