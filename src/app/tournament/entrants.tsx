/*
 * Manages the people a member often signs up, so that their details can be filled in at
 * registration. One state value, the entrant being edited, decides whether the sheet is open and
 * what it starts with. Saving and deleting both announce tournamentsChanged, which reloads the
 * list; neither changes the rows by hand. The screen is exported through a sign-in wrapper.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { EntrantInputs, EntrantName } from '@/components/tournament/EntrantInputs';
import {
  AppHeader,
  Button,
  Card,
  CardList,
  CheckRow,
  colors,
  IconButton,
  LoadFace,
  Screen,
  Sheet,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { useOpened } from '@/lib/dialog/useOpened';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { tournamentsChanged } from '@/lib/tournament/actions';
import { deleteEntrant, getEntrants, saveEntrant } from '@/lib/tournament/api';
import { EMPTY_ENTRANT } from '@/lib/tournament/entryForm';
import { genderText } from '@/lib/tournament/labels';
import type { EntrantFields, EntrantInput, TournamentEntrant } from '@/lib/tournament/types';

/**
 * Shared by the sign-in wrapper and the screen's own header, so both show the same title.
 */
const TITLE = '常用报名人';

/**
 * Covers a saved entrant as well as the blank one for adding, so a single sheet can serve both.
 */
type EntrantDraft = EntrantFields & EntrantInput;

function EntrantsScreen() {
  const load = useLoad(getEntrants, [], { reloadOn: tournamentsChanged });
  // Null means the sheet is closed. The add button sets the blank entrant and a card's edit button
  // sets that card's entrant, so opening the sheet and choosing its contents are a single step.
  const [edited, setEdited] = useOpened<EntrantDraft | null>(null);

  const { run } = useAction();
  // Asks first and shows the name, so the member can tell which entrant is about to go. Only the
  // id is sent.
  const remove = ({ entrantId, name }: TournamentEntrant) =>
    run({
      confirm: { title: '删除该报名人？', message: name, confirmText: '删除', destructive: true },
      request: () => deleteEntrant(entrantId),
      announces: tournamentsChanged,
      onError: '删除失败',
    });

  const add = <IconButton icon="add" label="添加报名人" size={26} onPress={() => setEdited(EMPTY_ENTRANT)} />;
  // The sheet is mounted just while there is something to edit. Closing it therefore throws its
  // draft away, and the next opening starts from the entrant then chosen.
  return (
    <Screen scroll header={<AppHeader back title={TITLE} subtitle="报名时可一键带入" right={add} />}>
      <LoadFace
        load={load}
        loadingText="加载中"
        empty={{
          icon: 'people-outline',
          title: '还没有常用报名人',
          text: '点右上角添加，之后报名可一键带入',
        }}
      >
        {(entrants) => (
          <CardList>
            {entrants.map((entrant) => (
              <EntrantCard
                key={entrant.entrantId}
                entrant={entrant}
                onEdit={() => setEdited(entrant)}
                onDelete={() => remove(entrant)}
              />
            ))}
          </CardList>
        )}
      </LoadFace>
      {edited && <EntrantSheet initial={edited} onClose={() => setEdited(null)} />}
    </Screen>
  );
}

export default withSignIn(TITLE, EntrantsScreen);

interface EntrantCardProps {
  entrant: TournamentEntrant;
  onEdit: () => void;
  onDelete: () => void;
}

/**
 * Shows one entrant and passes edits and deletions up to the screen. Gender, birth date and phone
 * are joined into one line; when that comes out blank, a short note takes its place so the card
 * doesn't look broken.
 */
function EntrantCard({
  entrant: { name, isDefault, gender, birthDate, phone, school },
  onEdit,
  onDelete,
}: EntrantCardProps) {
  return (
    <Card padded role="listitem" style={styles.card}>
      <View style={styles.texts}>
        <EntrantName name={name} isDefault={isDefault} />
        <Text style={textStyles.detailMuted}>
          {joined([genderText(gender), birthDate, phone]) || '暂无更多信息'}
        </Text>
        {!!school && <Text style={textStyles.captionFaint}>{school}</Text>}
      </View>
      <IconButton icon="create-outline" label="编辑" size={20} color={colors.inkSecondary} onPress={onEdit} />
      <IconButton icon="trash-outline" label="删除" size={20} color={colors.inkTertiary} onPress={onDelete} />
    </Card>
  );
}

/**
 * Edits a private copy of the entrant, so the list behind it stays unchanged until a save succeeds
 * and the list reloads. Adding and editing follow the same path; what tells them apart is whether
 * the draft has an entrantId.
 */
function EntrantSheet({ initial, onClose }: { initial: EntrantDraft; onClose: () => void }) {
  // The initial value is read at mounting alone. That is enough here because the parent unmounts
  // the sheet on closing; if it stayed mounted, it would go on showing the previous entrant.
  const [draft, setDraft] = useState(initial);
  // Receives just the changed fields and lays them over the newest draft, so the remaining ones,
  // the id included, are carried along to the save.
  const change = (fields: EntrantInput) => setDraft((now) => ({ ...now, ...fields }));

  const { busy, run } = useAction();
  // A name made of spaces counts as missing and stops the save. The sheet closes on success alone,
  // so after a failure the typed values are still there for another try.
  function save() {
    if (!draft.name.trim()) return void showAlert('请填写姓名');
    void run({
      request: () => saveEntrant(draft),
      announces: tournamentsChanged,
      onDone: onClose,
      onError: '保存失败',
    });
  }

  // The title follows the id: a draft with one is being edited, a draft without one is being
  // added. The default flag may be absent, so it is turned into a real boolean for the check box.
  // While a save runs the button is disabled, which prevents a double save.
  return (
    <Sheet
      visible
      title={draft.entrantId ? '编辑报名人' : '添加报名人'}
      placement="center"
      maxHeightRatio={0.92}
      onClose={onClose}
      footer={<Button title={busy ? '保存中…' : '保存'} disabled={busy} onPress={save} />}
    >
      <View style={styles.fields}>
        <EntrantInputs value={draft} onChange={change} />
        <CheckRow
          label="设为默认，报名时自动带入"
          checked={!!draft.isDefault}
          onPress={() => change({ isDefault: !draft.isDefault })}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.sm },
  texts: { flex: 1, gap: spacing.xs },
  fields: { gap: spacing.md },
});
