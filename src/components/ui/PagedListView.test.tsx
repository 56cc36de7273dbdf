import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { usePagedList } from '@/lib/load/usePagedList';

import { PagedListView } from './PagedListView';

function Lessons({ fetchPage }: { fetchPage: Parameters<typeof usePagedList<string>>[0] }) {
  const list = usePagedList(fetchPage, [], { keyOf: (lesson) => lesson });
  return (
    <PagedListView
      list={list}
      keyExtractor={(lesson) => lesson}
      renderItem={({ item }) => <Text>{item}</Text>}
    />
  );
}

test('pages that a filter on the device emptied do not pass for the end of the list', async () => {
  const fetchPage = async (page: number) => ({ items: page === 3 ? ['周末班'] : [], hasMore: page < 3 });
  await render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <Lessons fetchPage={fetchPage} />
    </SafeAreaInsetsContext>,
  );
  expect(await screen.findByText('周末班')).toBeVisible();
});
