/*
 * Lists the regions, project types and channels of the caller's business for staff pages.
 */
import { channelsOf } from '../../core/channels.ts';
import { projectTypesOf, regions } from '../../core/stores.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';

/**
 * Sent as the status of every project type; it is not read from the record.
 */
const IN_USE = 1;

export const catalogRoutes: Routes = {
  'GET /api/catalog/regions'(call) {
    // The business comes from the signed-in account and not from the request, so a caller cannot
    // ask for another one's regions.
    const { businessId } = requireStaffAccount(call);
    return regions.where((region) => region.businessId === businessId).map(({ id, name }) => ({ id, name }));
  },

  'GET /api/catalog/project-types': (call) =>
    projectTypesOf(requireStaffAccount(call).businessId).map((type) => ({ ...type, status: IN_USE })),

  'GET /api/catalog/channels': (call) =>
    channelsOf(requireStaffAccount(call).businessId).map(({ id, name, locked }) => ({
      id,
      name,
      allowEdit: Number(!locked),
    })),
};
