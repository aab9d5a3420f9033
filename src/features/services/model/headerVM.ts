import { isolate } from '@/core/format/bidi';
import { greetingKey } from '@/core/format/greetingKey';
import { firstName } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';
import { joinA11y } from '@/ui/text/joinA11y';

import type { HubModel } from './hubVM';
import type { HubIdentity } from './identityVM';

/** What a photo of the employee is drawn from. */
export type Face = Pick<HubIdentity, 'initials' | 'photoUrl' | 'photoId' | 'photoV'>;
const faceOf = ({ initials, photoUrl, photoId, photoV }: HubIdentity): Face => ({
  initials,
  photoUrl,
  photoId,
  photoV,
});

export function headerVM(ctx: ViewContext, { title, identity }: HubModel, data: ServicesBootstrap | null) {
  if (!data || !identity) return null;
  const first = firstName(data.employee.name, ctx.lang);
  const greeting = first ? tx(ctx, greetingKey(ctx.now), { name: isolate(first) }) : null;
  return { greeting, title, ...faceOf(identity) };
}
export type HubHeaderVM = NonNullable<ReturnType<typeof headerVM>>;

/** Who the employee is in the company; it opens their digital card where they have one. */
export function idCardVM(ctx: ViewContext, { identity }: HubModel) {
  if (!identity) return null;
  const { name, jobTitle, card } = identity;
  const role = jobTitle && tx(ctx, 'services.role_company', { role: jobTitle });
  const label = tx(ctx, 'card.employee_no');
  const employeeNo = label && identity.employeeNo ? { label, value: isolate(identity.employeeNo.value) } : null;
  const action = card && tx(ctx, 'card.my_digital_card');
  const target = card && action ? card.target : null;
  const a11y = joinA11y(
    target && tx(ctx, 'services.digital_card_banner_a11y'),
    name,
    role,
    employeeNo && `${employeeNo.label} ${employeeNo.value}`,
    target && action,
  );
  return { name, ...faceOf(identity), role, employeeNo, target, action, a11y };
}
export type IdCardBannerVM = NonNullable<ReturnType<typeof idCardVM>>;
