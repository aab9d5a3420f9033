import { expect, test } from 'vitest';

import { createPushLinks, manifestResolves, type PushOptions } from '@/core/nav/links';
import { resolveUrl } from '@/core/nav/resolveUrl';

import { AREAS } from './areas';

const { addPushLinks, pushRoute } = createPushLinks();
for (const { pushLinks = {} } of AREAS) addPushLinks(pushLinks);

const UUID = '0f9b7a52-1c1e-4c7e-9a53-0d0f3a6b1c2d';
const ALL: PushOptions = {
  crmActive: true,
  isFounder: true,
  sessionKind: 'legacy',
  serves: () => true,
  resolves: (path) => manifestResolves(path, true, resolveUrl),
};
const NOTHING: PushOptions = { ...ALL, isFounder: false, sessionKind: 'card', serves: () => false };

/** Kind, reference, and the page for somebody with every right; then for somebody with none, if it is another. */
test.each<[string, string | null, string, string?]>([
  ['approval.waiting', null, '/approvals'],
  ['approval.waiting', 'leave:7', '/approvals/leave/7'],
  ['approval.waiting', 'news:7', '/inbox'],
  ['request.decided', 'leave:7', '/requests/7'],
  ['request.decided', 'news:7', '/inbox'],
  ['request.fms_approved', 'rq_fms:12', '/requests/fms/12'],
  ['request.fms_approved', 'rq_fms:012', '/requests'],
  ['request.incentive_paid', 'rq_inc:3', '/requests/incentive/3'],
  ['request.conf_approved', `rq_conf:${UUID}`, `/requests/conference/${UUID}`],
  ['request.conf_approved', 'rq_fms:12', '/requests'],
  ['leave.photos_due', null, '/requests'],
  ['payslip.ready', 'payslip:a b', '/payroll/a%20b'],
  ['document.added', 'document:7', '/documents/7'],
  ['payroll.ready', null, '/owner/payroll', '/inbox'],
  ['payroll_month_ready', null, '/owner/payroll', '/inbox'],
  ['news.published', 'news:7', '/news/7'],
  ['field.flag_strong', 'visit_flag:7', '/field/flag/7'],
  ['field.pharmacy_quiet', null, '/field/pharmacies?filter=quiet'],
  ['field.daily_summary', null, '/field/visits'],
  ['field.visit_comment', 'visit_comment:7', '/field/visit-comments?thread=7'],
  ['field.visit_reminder', 'visit_mark:7', '/field/visit-comments?mark=7'],
  ['field.client_reminder', 'client:7', '/crm/call/7'],
  ['field.client_change', 'client_change:7', '/crm/client-changes?focus=7'],
  ['field.client_change_decided', null, '/crm/client-changes'],
  ['field.day_still_on', null, '/myday'],
  ['visit.close_reminder', null, '/myday'],
  ['reorder.nearby', null, '/crm/easy-orders'],
  ['plan.visit_time', 'client:7', '/crm/call/7'],
  ['event.reminder', 'event:7', '/doctor-events/7'],
  ['event.full', null, '/doctor-events'],
  ['event.activity_due', null, '/activities/new', '/inbox'],
  ['activity.submitted', null, '/activities'],
  ['activity.decided', 'activity:7', '/activities/7'],
  ['targets.unset', null, '/targets/brand/b1/edit?period=2026-04', '/targets'],
  ['training.nudge', 'training_course:7', '/training/course/7'],
  ['training.team_overdue', null, '/training'],
  ['design.delivered', 'design_request:7', '/design/request/7'],
  ['design.request.new', 'design_request:7', '/design/studio/request/7'],
  ['design.revision.requested', null, '/design/studio'],
  ['design.posts_due', null, '/design/new?tab=posts'],
  ['anything.else', 'boost:7', '/design?kind=boosts'],
  ['collection.discount_asked', null, '/collect/discounts'],
  ['collection.report_decided', 'report:7', '/collect/reports/7'],
  ['collection.return_decided', 'return:7', '/collect/returns/7'],
  ['collection.paid', 'receipt:7', '/collect/receipt/7'],
  ['founders.reminder', 'founders_alert:7', '/founders/alert/7', '/inbox'],
  ['founders.task_assigned', null, '/inbox'],
  ['founders.task_late', null, '/founders/tasks', '/inbox'],
  ['po.task_reminder', null, '/po/tasks'],
  ['po.task_reminder', 'po_task:7', '/po/task/7'],
  ['task.missed', 'task:7', '/manager-tasks/7'],
  ['bonus-request', null, '/bonus/9', '/inbox'],
  ['event', null, '/events/9', '/inbox'],
  ['sales', null, '/sales', '/inbox'],
])('%s about %s opens %s', (kind, entityRef, path, withoutRights = path) => {
  const data = { kind, entity_ref: entityRef, id: '9', brand_id: 'b1', month: '2026-04' };
  expect([pushRoute(data, ALL), pushRoute(data, NOTHING)]).toEqual([path, withoutRights]);
});
