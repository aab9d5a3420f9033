import type { AppRole } from './cardUser';

type Role = AppRole | null | undefined;

const HEADS: ReadonlySet<Role> = new Set<Role>(['owner', 'admin', 'country_manager', 'brand_manager']);

const OFFICE: ReadonlySet<Role> = new Set<Role>([
  'product_manager',
  'product_specialist',
  'graphic_designer',
  'office_staff',
  'staff',
]);

/** Sees no visits but their own. */
export const ownsVisits = (role: Role): boolean => role === 'rep' || role === 'medical_rep';

export const isFieldUser = (role: Role): boolean => ownsVisits(role) || role === 'supervisor' || role === 'team_leader';

/** Calls on clients, by phone at least. */
export const makesCalls = (role: Role): boolean =>
  isFieldUser(role) || role === 'product_manager' || role === 'product_specialist';

/** Leads from the head office. */
export const isOffice = (role: Role): boolean => HEADS.has(role);

/** Makes no field visits. False as long as the role is not known. */
export const isNonFieldStaff = (role: Role): boolean => OFFICE.has(role);
