/*
 * Shows the saved customer tags and lets the user add one in a centred sheet. The header button
 * opens the sheet with a blank draft, add validates and sends it, and success closes the sheet and
 * reloads the list. The draft and the sheet's visibility live in one pending value, so opening,
 * typing and closing all go through it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, LoadFace, Sheet, showAlert, spacing, TextField, textStyles } from '@/components/ui';
import { HeaderAction, Hint, usePending, WorkScreen } from '@/components/work/kit';
import { formStyles } from '@/components/work/leads/formStyles';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import * as salesApi from '@/lib/work/facades/salesApi';
import { minuteText } from '@/lib/work/leads/dates';
import { labelOf, TAG_CATEGORY } from '@/lib/work/leads/labels';
import { normalizeTagName, validateTagName } from '@/lib/work/leads/rules';
import type { CrmTag } from '@/lib/work/leads/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function CustomerTagsScreen() {
  const tags = useWorkQuery(salesApi.tags, [], { cached: true });
  // Opening with '' starts every new tag blank, whatever was typed before a cancel.
  const name = usePending('');
  const action = useAction();

  // A validation fault returns before the action starts, so the sheet stays open with the typed
  // text to correct.
  function add() {
    const fault = validateTagName(name.choice);
    if (fault) return showAlert(fault);
    return action.run({
      // The request sends the normalized name, not the raw text in the field, so the stored name
      // can differ from what was typed: as the hint says, spaces are removed.
      request: () => salesApi.createTag(normalizeTagName(name.choice)),
      onError: '添加失败',
      onMade: () => void showAlert('操作成功'),
      onDone: name.close,
      reload: tags.reload,
    });
  }

  return (
    <WorkScreen
      title="常用标签管理"
      right={
        <HeaderAction label="新增" icon="add" accessibilityLabel="新增标签" onPress={() => name.open('')} />
      }
      onRefresh={tags.refresh}
      refreshing={tags.refreshing}
    >
      <LoadFace
        load={tags}
        empty={{ icon: 'pricetags-outline', title: '暂无数据', text: '点右上角「新增」添加常用标签' }}
      >
        {(items) => items.map((tag) => <TagRow key={tag.id} tag={tag} />)}
      </LoadFace>
      <Sheet
        visible={name.visible}
        placement="center"
        title="客户标签设置"
        onClose={name.close}
        footer={<Button fullWidth title="确认" loading={action.busy} onPress={add} />}
      >
        <View style={formStyles.fields}>
          <TextField
            autoFocus
            label="标签名称 *"
            placeholder="请输入标签名称"
            maxLength={50}
            value={name.choice}
            onChangeText={name.setChoice}
          />
          <Hint>不能少于 2 个字，名称里的空格会自动去掉。</Hint>
        </View>
      </Sheet>
    </WorkScreen>
  );
}

/**
 * Name and creation time share the left column; the category label and the group name are joined
 * into one text on the right.
 */
function TagRow({ tag }: { tag: CrmTag }) {
  return (
    <Card padded style={styles.row}>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {tag.name}
        </Text>
        <Text style={textStyles.captionFaint}>{minuteText(tag.createdAt)}</Text>
      </View>
      <Text style={textStyles.captionMuted}>
        {joined([labelOf(TAG_CATEGORY, tag.categoryType, ''), tag.groupName])}
      </Text>
    </Card>
  );
}

/**
 * flex: 1 makes the left column take the remaining width and shrink to it, so a long name wraps,
 * up to two lines, instead of pushing the category text out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
});
