/*
 * Lists a business's contract templates and changes them. Stored terms are turned into the flag
 * codes of the wire on the way out and back into booleans on the way in. Saving an enabled default
 * also takes that mark from its rivals.
 */
import { isoText, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { requireRight } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';
import { templateHtml } from '../../platform/esign/document.ts';
import { templateRecords, templatesOf, type TemplateRecord } from '../../platform/esign/templateRecords.ts';

const YES = 1;
const NO = 2;

/**
 * An undefined flag counts as off and goes out as 2, not as 0 or a gap.
 */
const code = (on?: boolean) => (on ? YES : NO);

/**
 * `needConfirm` is the reverse of `sealsItself`, here and in the PATCH: a template that seals
 * itself is sent as 2.
 */
const templateToWire = ({ inForce, ...template }: TemplateRecord) => ({
  id: template.id,
  name: inForce.name,
  orderType: template.orderType,
  summary: template.summary,
  needSign: code(inForce.handwritten),
  needLogin: code(inForce.requiresLogin),
  needConfirm: code(!inForce.sealsItself),
  autoGenerate: code(template.autoGenerate),
  isDefault: code(template.isDefault),
  status: code(template.enabled),
  stadiumId: template.storeId,
  signerType: template.signer,
  content: templateHtml(inForce, template.signer),
  createdAt: isoText(template.createdAt),
  updatedAt: isoText(template.updatedAt),
});

export const templateRoutes: Routes = {
  'GET /api/esign/templates': (call) =>
    templatesOf(requireRight(call, 'esign_templates.view', 'esign:template:view').business.id).map(
      templateToWire,
    ),

  'PATCH /api/esign/templates/:id'(call) {
    const { business, portal, store } = requireRight(call, 'esign_templates.edit');
    const template = templateRecords.need(call.int('id'), ({ businessId }) => businessId === business.id);
    // Outside the hq portal a template must belong to the store at hand, so those shared by the
    // whole business are refused.
    if (portal !== 'hq' && template.storeId !== store?.id) refuse('这份模板请到企业后台修改', 403);
    const name = call.text('name').trim() || refuse('请输入模板名称');
    // Leaving out the template itself lets it be saved under its present name.
    const others = templatesOf(business.id).filter((other) => other !== template);
    if (others.some(({ inForce }) => inForce.name === name)) refuse('已有同名的合同模板');

    const isOn = (field: string) => call.int(field) === YES;
    // `inForce` is replaced by a new object, not altered, so whoever holds the earlier terms keeps
    // them.
    templateRecords.update(template, {
      inForce: {
        ...template.inForce,
        name,
        handwritten: isOn('needSign'),
        requiresLogin: isOn('needLogin'),
        sealsItself: !isOn('needConfirm'),
      },
      summary: call.text('summary'),
      orderType: call.int('orderType', template.orderType),
      autoGenerate: isOn('autoGenerate'),
      isDefault: isOn('isDefault'),
      enabled: isOn('status'),
      updatedAt: now(),
    });
    // A disabled default displaces nothing. Rivals share both signer and store: a default for one
    // store leaves the business-wide one alone.
    for (const other of template.isDefault && template.enabled ? others : []) {
      if (other.signer === template.signer && other.storeId === template.storeId) other.isDefault = false;
    }
  },
};
