/*
 * Collects and sends an application for one service role, which the route names. The role's config
 * decides which blocks appear and how they are labelled. All answers live in one draft: typed
 * fields, choices and finished uploads are merged into it as they come. Submitting validates the
 * draft, makes sure the status of an earlier application is known, and sends the body built from
 * the draft.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { CertGrid } from '@/components/identity/CertGrid';
import { Exam } from '@/components/identity/Exam';
import { Field } from '@/components/identity/Field';
import { VideoBox } from '@/components/identity/VideoBox';
import {
  AppHeader,
  Block,
  BottomBar,
  Button,
  Card,
  CheckRow,
  Chip,
  colors,
  Icon,
  PillWrap,
  Screen,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { capitalCode, joined } from '@/lib/format/text';
import { toggleValue } from '@/lib/format/toggleValue';
import { forThisMember } from '@/lib/http/sender';
import { getApplyStatus, submitApply } from '@/lib/identity/api';
import {
  applicationBody,
  BLANK_APPLICATION,
  MAX_CERTS,
  validateApplication,
  type ApplicationDraft,
} from '@/lib/identity/application';
import {
  auditState,
  NTRP_LEVELS,
  ROLE_CONFIG,
  roleOf,
  TALENT_MIN_FOLLOWERS,
  TEACHING_STYLES,
} from '@/lib/identity/roles';
import { useProofUpload } from '@/lib/identity/useProofUpload';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { goBack } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { SPORTS, sportName } from '@/lib/sports/catalogue';

/**
 * The draft fields that `bind` can serve. Numbers such as `followers` and `price` are kept as
 * typed text too, so a field belongs here only if its draft value is a string.
 */
type TypedField =
  'realName' | 'idNumber' | 'platform' | 'followers' | 'link' | 'playYears' | 'price' | 'intro';

export default function IdentityApplyScreen() {
  const role = roleOf(useScreenParams().role);
  const config = ROLE_CONFIG[role];
  const user = useAuthStore((state) => state.user);
  // Loaded only for a signed-in user and again when the account changes. It may still be missing
  // when the member submits, which the request below allows for.
  const status = useLoad(getApplyStatus, [user?.userId], { enabled: user !== null }).data;
  // Affects only the notice at the top and the button title. The request works out the same
  // question again from the status it has by then.
  const rejected = auditState(status?.auditStatus) === 'rejected';

  const [draft, setDraft] = useState(BLANK_APPLICATION);
  // Merges into the latest draft, not into the one this render saw. An upload ends long after the
  // render that started it, and merging into the old copy would wipe out what was typed meanwhile.
  const change = (fields: Partial<ApplicationDraft>) => setDraft((earlier) => ({ ...earlier, ...fields }));
  // Gives the value and the change handler of one field, ready to be spread into an input. The
  // computed key is what lets one function serve all the typed fields.
  const bind = (field: TypedField) => ({
    value: draft[field],
    onChangeText: (typed: string) => change({ [field]: typed }),
  });

  // The draft holds one video, so only the first address is taken. An empty list turns into an
  // empty string, which stands for no video.
  const video = useProofUpload('video', ([url = '']) => change({ video: url }));
  // Pictures may be removed while others upload.
  const changeCerts = (update: (held: string[]) => string[]) =>
    setDraft((earlier) => ({ ...earlier, certs: update(earlier.certs) }));
  // New pictures go behind those already held and the result is cut to `MAX_CERTS`, so when there
  // are too many it is the last of the new ones that are dropped.
  const certs = useProofUpload('image', (urls) =>
    changeCerts((held) => [...held, ...urls].slice(0, MAX_CERTS)),
  );
  // An address enters the draft only when its upload is finished. Submitting earlier would send
  // the application without that file, so the button is disabled for as long as either upload
  // runs.
  const uploading = video.uploading || certs.uploading;

  const { busy, run } = useAction();
  // The cheap checks come first: nothing is requested unless the member is signed in and the draft
  // is valid. A fault is the argument list for the alert, which is why it is spread.
  function submit() {
    if (!requireAuth()) return;
    const fault = validateApplication(role, draft);
    if (fault) return void showAlert(...fault);
    // Looking up the status is part of the request, so the button shows its loading state during
    // that step too, and a failed lookup is reported like a failed submission.
    void run({
      async request() {
        // A second application uses another route than the first, so the status has to be known, however slowly it
        // loads.
        const { auditStatus } = status ?? (await forThisMember(getApplyStatus()));
        // The second argument is true only after a rejection, which marks this as a repeated
        // application.
        return submitApply(
          applicationBody(role, draft, user?.avatar),
          auditState(auditStatus) === 'rejected',
        );
      },
      onMade: () =>
        showAlert('提交成功', '申请已提交，平台将在 1-3 个工作日内完成审核。', [{ text: '好的' }]),
      onDone: goBack,
      onError: '提交失败',
    });
  }

  const submitTitle = rejected ? '重新提交申请' : '提交申请';
  const bar = (
    <BottomBar>
      <Button
        size="lg"
        title={uploading ? '文件上传中…' : submitTitle}
        loading={busy}
        disabled={uploading}
        onPress={submit}
      />
    </BottomBar>
  );
  // Blocks that depend on the role are switched by flags of `config`, so a new role is mostly a
  // matter of its config entry. The NTRP level uses the same chips as the multiple choices, but
  // passes a list of one and replaces the level instead of toggling it. Removing a certificate
  // filters by address, so equal addresses would go together.
  return (
    <Screen scroll header={<AppHeader back title={`${config.title}入驻`} />} footer={bar}>
      {rejected && (
        <Card padded flat style={styles.rejection}>
          <Icon name="alert-circle" size={20} color={colors.accent} />
          <Text style={styles.reason}>
            {`${joined(['上次申请未通过', status?.rejectReason], '：')}，请补全后重新提交`}
          </Text>
        </Card>
      )}
      <Block title="实名信息">
        <Field label="真实姓名" placeholder="与身份证一致" maxLength={20} {...bind('realName')} />
        <Field
          label="身份证号"
          placeholder="仅用于平台审核，严格保密"
          meaning={capitalCode}
          maxLength={18}
          autoCapitalize="characters"
          {...bind('idNumber')}
        />
      </Block>
      <Choices
        title="可服务项目"
        options={SPORTS.map(({ id }) => id)}
        labelOf={sportName}
        chosen={draft.sportIds}
        onPress={(id) => change({ sportIds: toggleValue(draft.sportIds, id) })}
      />
      <Choices
        title={config.skillTitle}
        options={config.skillOptions}
        chosen={draft.skills}
        onPress={(skill) => change({ skills: toggleValue(draft.skills, skill) })}
      />
      {config.needNtrp && (
        <Choices
          title="NTRP 水平"
          options={NTRP_LEVELS}
          labelOf={(level) => level.toFixed(1)}
          chosen={[draft.ntrp]}
          onPress={(ntrp) => change({ ntrp })}
        />
      )}
      {config.needTeachingStyles && (
        <Choices
          title="教学风格"
          options={TEACHING_STYLES}
          chosen={draft.teachingStyles}
          onPress={(style) => change({ teachingStyles: toggleValue(draft.teachingStyles, style) })}
        />
      )}
      {config.isTalent && (
        <Block title="平台影响力">
          <Field label="主要平台" placeholder="如 小红书 / 抖音 / B站" maxLength={24} {...bind('platform')} />
          <Field
            label="粉丝数量"
            placeholder={`至少 ${TALENT_MIN_FOLLOWERS}`}
            inputMode="numeric"
            maxLength={9}
            {...bind('followers')}
          />
          <Field
            label="主页链接"
            placeholder="选填，填写可提高审核效率"
            autoCapitalize="none"
            maxLength={120}
            hint={`建议在下方「${config.certLabel}」上传粉丝数后台截图或平台认证截图作为证明。`}
            {...bind('link')}
          />
        </Block>
      )}
      <Block title="从业信息">
        <Field
          label="球龄（年）"
          placeholder="如 5"
          inputMode="numeric"
          maxLength={2}
          {...bind('playYears')}
        />
        <Field
          label={`${config.priceLabel}（元 / 小时）`}
          placeholder="如 300"
          inputMode="decimal"
          maxLength={10}
          {...bind('price')}
        />
      </Block>
      {!!config.videoLabel && (
        <Block title={config.videoLabel}>
          <VideoBox label={config.videoLabel} url={draft.video} upload={video} />
        </Block>
      )}
      <Block title={`${config.certLabel}${config.certRequired ? '' : '（选填）'}`}>
        <CertGrid
          urls={draft.certs}
          upload={certs}
          onRemove={(url) => changeCerts((held) => held.filter((other) => other !== url))}
        />
      </Block>
      <Block title="个人介绍">
        <TextField
          multiline
          accessibilityLabel="个人介绍"
          placeholder="介绍你的经历、教学风格或服务特色"
          maxLength={300}
          {...bind('intro')}
        />
      </Block>
      <Exam answers={draft.answers} onChange={(answers) => change({ answers })} />
      <CheckRow
        label="我已学习并承诺遵守平台从业规范，所填信息真实有效"
        checked={draft.pledged}
        onPress={() => change({ pledged: !draft.pledged })}
      />
    </Screen>
  );
}

/**
 * Describes a group of chips that keeps no state of its own. It draws what is in `chosen` and
 * reports presses, and the caller decides whether a press toggles an option or replaces the
 * earlier one.
 */
interface ChoicesProps<T> {
  title: string;
  options: readonly T[];
  /**
   * For a single choice this is a list with one entry.
   */
  chosen: readonly T[];
  /**
   * Needed where the option is not its own label: sport ids go through `sportName`, and a level of
   * 3 is shown as 3.0. Left out, the option is turned into text as it is.
   */
  labelOf?: (option: T) => string;
  onPress: (option: T) => void;
}

/**
 * Options are limited to strings and numbers because each one serves as the React key and is
 * compared by value in `includes`. The options of one group must therefore be distinct.
 */
function Choices<T extends string | number>({
  title,
  options,
  chosen,
  labelOf = String,
  onPress,
}: ChoicesProps<T>) {
  return (
    <Block title={title}>
      <PillWrap>
        {options.map((option) => (
          <Chip
            key={option}
            size="sm"
            label={labelOf(option)}
            selected={chosen.includes(option)}
            onPress={() => onPress(option)}
          />
        ))}
      </PillWrap>
    </Block>
  );
}

const styles = StyleSheet.create({
  rejection: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    backgroundColor: colors.accentSoft,
  },
  reason: { ...textStyles.error, flex: 1 },
});
