import { initials, pick, run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { ServicesLinks } from '@/features/requests/links';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

/** The signed-in employee, as the tab shows them. */
export function identityVM(ctx: ViewContext, { employee }: ServicesBootstrap, links: ServicesLinks) {
  const { name, job_title: job, team, employee_code: value } = employee;
  const jobTitle = pick(job, ctx.lang);
  const label = tx(ctx, 'services.employee_no');
  const [title, action] = [tx(ctx, 'services.digital_card'), tx(ctx, 'services.tap_to_show')];
  return {
    name: run(name, ctx.lang),
    initials: initials(name, ctx.lang),
    photoUrl: employee.photo_url,
    photoId: employee.employee_id,
    photoV: employee.photo_v,
    role: [jobTitle, pick(team?.name, ctx.lang)].filter(Boolean).join(' · ') || null,
    jobTitle: jobTitle || null,
    employeeNo: label && value ? { label, value } : null,
    card: links.card && title && action ? { title, action, target: links.card } : null,
  };
}

export type HubIdentity = ReturnType<typeof identityVM>;
