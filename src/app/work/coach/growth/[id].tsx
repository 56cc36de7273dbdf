/*
 * Shows one teaching-feedback record for editing or, when the route carries `review=1`, for
 * review. The route wrapper turns the parameters into a numeric id and a flag, and the inner
 * component takes the record, the busy state and the handlers from a single `useGrowthEditor`
 * call. The same editor object goes to the notes and fields cards and drives the footer buttons,
 * so typing, saving and the follow-up steps work on shared state.
 */
import { StyleSheet, View } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { FieldsCard, InfoCard, NotesCard } from '@/components/work/coaching/growthCards';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { QueryState, WorkScreen } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { growthSteps } from '@/lib/work/coaching/growth';
import { useGrowthEditor } from '@/lib/work/coaching/useGrowthEditor';

const TITLE = '教学反馈';

export default function GrowthEditorScreen() {
  const { id, review } = useScreenParams();
  // Just the exact string '1' turns review on; a missing parameter or `review=true` gives the
  // ordinary mode. The id is also used as the key below, so moving to another record remounts the
  // editor instead of carrying its state over.
  const reviewing = review === '1';
  return (
    <RightsScope title={TITLE}>
      <Editor key={id} id={num(id)} reviewing={reviewing} />
    </RightsScope>
  );
}

function Editor({ id, reviewing }: { id: number; reviewing: boolean }) {
  const editor = useGrowthEditor(id);
  const { query, busy } = editor;
  const record = query.data;
  // Empty until the record has loaded. An empty list hides the whole footer, the draft button
  // included, even when the editor reports itself editable.
  const steps = record ? growthSteps(record, reviewing) : [];

  return (
    <WorkScreen
      title={TITLE}
      subtitle={record ? joined([record.traineeName || record.memberName, record.templateName]) : undefined}
      onRefresh={editor.refresh}
      refreshing={query.refreshing && !busy}
      footer={
        steps.length > 0 && (
          <View style={styles.footer}>
            {editor.editable && (
              <Button
                title="保存草稿"
                variant="outline"
                disabled={busy || !editor.unsaved}
                onPress={editor.save}
                style={styles.button}
              />
            )}
            {steps.map((step) => (
              <Button
                key={step.title}
                title={step.title}
                variant={step.outline ? 'outline' : 'primary'}
                disabled={busy}
                onPress={() => editor.take(step)}
                style={styles.button}
              />
            ))}
          </View>
        )
      }
    >
      <QueryState query={query} />
      {record && (
        <>
          <InfoCard record={record} />
          <NotesCard record={record} editor={editor} />
          <FieldsCard record={record} editor={editor} />
        </>
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1, paddingHorizontal: spacing.xs },
});
