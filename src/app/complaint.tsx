/*
 * A form for a complaint or suggestion about one venue, whose id comes from the route. The fields
 * are plain local state, read together on submit: sign-in is checked first, then the input, and
 * only then is the request sent through `useAction`.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  CheckMark,
  ChipGroup,
  Screen,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { goBack } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';
import { COMPLAINT_TYPES } from '@/lib/support/labels';
import { validateComplaint } from '@/lib/support/rules';
import { addComplaint } from '@/lib/support/api';
import { useVenueName } from '@/lib/venue/useVenueName';

export default function ComplaintScreen() {
  const stadiumId = num(useScreenParams().sid);
  const name = useVenueName(stadiumId);
  // Starts on the first category, so one is set from the beginning. The validation relies on this,
  // as it is given only the venue and the text.
  const [complaintType, setComplaintType] = useState<number>(COMPLAINT_TYPES[0].value);
  const [content, setContent] = useState('');
  const [anonymous, setAnonymous] = useState(false);
  const { busy, run } = useAction();

  // `validateComplaint` returns the message to show, or something falsy when the input will do. A
  // fault ends the submit before any request, with the fields left as they were.
  function submit() {
    if (!requireAuth()) return;
    const fault = validateComplaint(stadiumId, content);
    if (fault) return void showAlert('提示', fault);
    void run({
      request: () => addComplaint({ stadiumId, complaintType, content, anonymous }),
      // The alert's button has no handler of its own; leaving the page is tied to `onDone`
      // instead.
      onMade: () => showAlert('已提交', '感谢你的反馈，我们会尽快处理。', [{ text: '好的' }]),
      onDone: goBack,
      onError: '提交失败',
    });
  }

  // While the venue's name is empty, a single space keeps the heading's line height, so the form
  // does not jump when the name arrives.
  return (
    <Screen
      scroll
      header={<AppHeader back title="投诉建议" />}
      footer={
        <BottomBar>
          <Button title="提交" loading={busy} onPress={submit} />
        </BottomBar>
      }
    >
      <Card padded style={styles.form}>
        <Text style={textStyles.heading}>{name || ' '}</Text>
        <ChipGroup
          label="选择类别"
          options={COMPLAINT_TYPES}
          value={complaintType}
          onChange={setComplaintType}
        />
        <TextField
          multiline
          label="具体内容"
          placeholder="请描述你遇到的问题或建议，我们会认真对待～"
          maxLength={500}
          value={content}
          onChangeText={setContent}
          style={styles.input}
        />
        <Pressable
          role="checkbox"
          aria-checked={anonymous}
          onPress={() => setAnonymous(!anonymous)}
          style={styles.tick}
        >
          <CheckMark checked={anonymous} size={20} />
          <Text style={textStyles.body}>匿名提交</Text>
        </Pressable>
      </Card>
    </Screen>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.lg },
  input: { ...textStyles.body, minHeight: 150 },
  tick: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
