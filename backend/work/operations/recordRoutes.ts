/*
 * Answers the requests about daily reports, monthly targets and their histories. Each handler
 * first settles what the caller may do, through `requireOperations` or `requireLead`, and then
 * hands the request to the reports or targets module, which checks the values and saves them.
 * Lists go through `pageOf`, and saved versions are signed through `authorOf`. The history route
 * reads the tables itself, because one path serves both kinds of record.
 */
import { channelsOf } from '../../core/channels.ts';
import { isoText } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import { requireStore, type Post } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { named } from '../documents/wire.ts';
import { leadsOperations, questionIn, requireOperations } from './access.ts';
import { addTargets, changeTarget, findTargets, targetToWire } from './channelTargets.ts';
import { blocks, channelTargets, dailyReports } from './records.ts';
import { findReports, reportToWire, saveReport } from './reports.ts';

/**
 * The page number comes from the request but the page size from the route, so a caller cannot ask
 * for more rows at once.
 */
function pageOf<Row>(call: Call, pageSize: number, all: Row[], toWire: (row: Row) => object) {
  const { list, total } = listPage(new Input({ page: call.int('page', 1), pageSize }), all, toWire);
  return { items: list, total };
}

/**
 * The actor is the staff member who is calling; only the name of the form is taken from the
 * request.
 */
const authorOf = ({ staff }: Post, call: Call) => ({
  actorId: staff.id,
  sourceName: call.text('sourceName'),
});

/**
 * The right to edit is not enough for targets: the caller must lead operations as well.
 */
function requireLead(call: Call): Post {
  const post = requireOperations(call, 'edit');
  return leadsOperations(post) ? post : refuse('月度目标由运营负责人设置', 403);
}

export const recordRoutes: Routes = {
  'GET /api/operations/options'(call) {
    // Needs the right to view alone; `canSetTargets` tells the app whether the target routes would
    // accept this person.
    const acting = requireOperations(call, 'view');
    return {
      canSetTargets: leadsOperations(acting),
      campuses: storeIdsOf(acting.staff)
        .map((id) => stores.need(id))
        .filter(({ closed }) => !closed)
        .map(named),
      channels: channelsOf(acting.business.id).map(named),
    };
  },

  'GET /api/operations/reports': (call) =>
    pageOf(call, 20, findReports(questionIn(call, requireOperations(call, 'view'))), reportToWire),

  'POST /api/operations/reports'(call) {
    const post = requireOperations(call, 'edit');
    saveReport(post, call.record('report'), authorOf(post, call));
  },

  'GET /api/operations/records': (call) =>
    pageOf(call, 50, findTargets(questionIn(call, requireOperations(call, 'view'))), targetToWire),

  'POST /api/operations/records'(call) {
    const post = requireLead(call);
    changeTarget(post, call.record('record'), call.int('revision'), authorOf(post, call));
  },

  'POST /api/operations/records/batch'(call) {
    const post = requireLead(call);
    addTargets(post, call.records('rows'), authorOf(post, call));
  },

  'GET /api/operations/records/:id/history'(call) {
    const post = requireOperations(call, 'view');
    // Targets are looked up first. Block ids start at 100_001, so an id finds the right kind as
    // long as targets stay below that.
    const record = channelTargets.get(call.int('id')) ?? blocks.need(call.int('id'));
    if (record.businessId !== post.business.id) refuse('记录不存在', 404);
    // A block has no store of its own and takes that of its report. A null store means the whole
    // business, so there is no store to check.
    const { storeId } = 'reportId' in record ? dailyReports.need(record.reportId) : record;
    if (storeId !== null) requireStore(post, storeId);
    // Numbered while the oldest is still first, then reversed: three versions come out as 3, 2, 1.
    return record.versions
      .map(({ at, ...version }, index) => ({
        ...version,
        id: index + 1,
        revision: index + 1,
        createdAt: isoText(at),
      }))
      .reverse();
  },
};
