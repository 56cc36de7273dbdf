import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useWhereabouts } from '@/components/home/useWhereabouts';
import { AILocationHeader } from '@/components/match/AILocationHeader';
import { Button, colors, Empty, withRailContent } from '@/components/ui';

function HomeScreen() {
  const insets = useSafeAreaInsets();
  useWhereabouts();

  return (
    <>
      <View style={[styles.header, { paddingTop: insets.top }]}>
        <AILocationHeader />
      </View>
      <Empty icon="tennisball-outline" title="今天去哪儿运动？" text="推荐内容即将上线，先看看附近的场馆吧">
        <Button title="找场馆" icon="search" onPress={() => router.push('/venue-directory')} />
      </Empty>
    </>
  );
}

export default withRailContent(HomeScreen);

const styles = StyleSheet.create({
  header: { backgroundColor: colors.surface },
});
