import { Button, Empty } from '@/components/ui';

export function ReloadNotice({ error, onReload }: { error: string; onReload(): unknown }) {
  return (
    <Empty icon="cloud-offline-outline" title={error}>
      <Button title="重新加载" variant="soft" size="sm" onPress={onReload} />
    </Empty>
  );
}
