/*
 * Collects the details of a new tournament and publishes it for the store in use. One form object
 * holds all the values, and the field components, the poster upload and the rules text write to it
 * through the same change function. Default rules are loaded for the chosen draw size and category
 * until the user edits the text. Publishing validates the form, sends it, shows a notice and
 * leaves the screen.
 */
import { useState } from 'react';

import { PosterUpload } from '@/components/tournament/PosterUpload';
import { Button, Card, showAlert, TextAction, TextField } from '@/components/ui';
import { Hint, SectionCard, useStadiumNames, WorkflowScope, WorkScreen } from '@/components/work/kit';
import {
  CourtAndFee,
  FormatField,
  LevelField,
  NameField,
  WhenFields,
} from '@/components/work/tournaments/fields';
import { tournamentStyles } from '@/components/work/tournaments/tournamentStyles';
import { serverNow } from '@/lib/http/serverClock';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { settings } from '@/lib/settings';
import * as businessApi from '@/lib/work/facades/businessApi';
import { namedDay } from '@/lib/work/kit/dates';
import {
  endKeepingLength,
  firstMatchDay,
  newPublishForm,
  publishBody,
  validatePublish,
  type PublishForm,
} from '@/lib/work/tournaments/form';
import { mustSwitchStore } from '@/lib/work/tournaments/rules';
import { hoursHint } from '@/lib/work/tournaments/texts';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const PUBLISHED = '比赛已进入报名中，开赛前 6 小时自动截止报名、前 1 小时自动随机分组';

export default function TournamentPublishScreen() {
  return (
    <WorkflowScope>
      <Publisher />
    </WorkflowScope>
  );
}

function Publisher() {
  const access = useWorkStore((s) => s.access);
  const params = useScreenParams();
  // The store named in the address is offered as the starting choice. An id that can't be read
  // becomes undefined, which leaves the choice to the hook.
  const [stadiumId] = useListStore(routeId(params.stadiumId) ?? undefined);
  const storeName = useStadiumNames().get(stadiumId ?? 0);
  // The function form builds the defaults once, at mount, so later renders don't replace what was
  // typed. The day comes from the address, with the first match day by the server's clock as the
  // fallback.
  const [form, setForm] = useState(() => newPublishForm(namedDay(params.date, firstMatchDay(serverNow()))));
  const [rulesEdited, setRulesEdited] = useState(false);
  // Blocks publishing while the poster is uploading, as the form would otherwise go out before its
  // cover image is set.
  const [posterBusy, setPosterBusy] = useState(false);
  const saving = useAction();
  // Merges into the latest form rather than the one from this render. Rules that arrive while a
  // name is being typed therefore don't undo the typing, nor the other way round.
  const change = (changes: Partial<PublishForm>) => setForm((before) => ({ ...before, ...changes }));
  const fields = { form, onChange: change };

  // Fetches the default rules and merges the answer into the form. Once the text is edited the
  // load is off, so a later change of draw size can't overwrite the user's wording. The flag is
  // also among the dependencies: restoring the defaults sets it back to false, and the load runs
  // again and replaces the edited text.
  useLoad(
    () => businessApi.tournamentRules(form.drawSize, form.category),
    [form.drawSize, form.category, rulesEdited],
    {
      enabled: !rulesEdited,
      reloadOnFocus: false,
      onLoaded: change,
    },
  );

  // Stops at the first obstacle, the store's rights before the form's faults, and sends nothing in
  // either case.
  function publish() {
    if (mustSwitchStore(access, stadiumId)) return showAlert('无发布权限', '请先切换到已授权的赛事门店');
    const fault = validatePublish(form);
    if (fault) return showAlert(fault);
    return saving.run({
      request: () => businessApi.publishTournament(publishBody(form, stadiumId)),
      onMade: () => showAlert('已发布', PUBLISHED, [{ text: '知道了' }]),
      // Goes back where there is a screen to go back to, or else to the tournament list, as when
      // this screen was opened by its address.
      onDone: () => goBackOr('/work/sales/tournaments'),
      onError: '发布失败',
    });
  }

  return (
    <WorkScreen
      title="发布比赛"
      subtitle={storeName}
      footer={
        <Button fullWidth title="发布比赛" loading={saving.busy} disabled={posterBusy} onPress={publish} />
      }
    >
      <Card padded style={tournamentStyles.fields}>
        <PosterUpload
          work
          value={form.coverImage}
          disabled={saving.busy}
          onChange={(coverImage) => change({ coverImage })}
          onBusyChange={setPosterBusy}
        />
        <NameField {...fields} />
        <WhenFields {...fields} endAfter={(start) => endKeepingLength(form, start)} hint={hoursHint(form)} />
        <FormatField {...fields} />
        <LevelField
          {...fields}
          label="参赛级别（留空=不限）"
          noLimitText="不限级别；点一个级别会自动带到下一级，可再点其他级别调整范围"
        />
        <CourtAndFee {...fields} />
      </Card>

      <SectionCard title="竞赛规程" hint="按签位自动生成，可直接改" style={tournamentStyles.field}>
        <TextField
          multiline
          aria-label="竞赛规程"
          value={form.rulesText}
          onChangeText={(rulesText) => {
            // Set together with the new text, so the next render has both and the default rules
            // stop loading from the first keystroke.
            setRulesEdited(true);
            change({ rulesText });
          }}
          style={tournamentStyles.rules}
        />
        {rulesEdited && <TextAction label="恢复默认规程" onPress={() => setRulesEdited(false)} />}
      </SectionCard>

      <Card padded>
        <Hint lines={0}>{`主办：${settings.tournamentOrganizer} · 承办：${settings.tournamentHost}`}</Hint>
        <Hint lines={0}>{`联系电话：${settings.tournamentPhone}`}</Hint>
        <Hint lines={0}>{`比赛地址：${settings.tournamentAddress}`}</Hint>
      </Card>
    </WorkScreen>
  );
}
