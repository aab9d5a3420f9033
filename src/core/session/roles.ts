import type { AppRole } from './cardUser';

type Role = AppRole | null | undefined;

const CALLERS: ReadonlySet<Role> = new Set<Role>([
  'rep',
  'medical_rep',
  'supervisor',
  'team_leader',
  'product_manager',
  'product_specialist',
]);

const OFFICE: ReadonlySet<Role> = new Set<Role>([
  'product_manager',
  'product_specialist',
  'graphic_designer',
  'office_staff',
  'staff',
]);

/** Calls on clients, by phone at least. */
export const makesCalls = (role: Role): boolean => CALLERS.has(role);

/** Makes no field visits. False as long as the role is not known. */
export const isNonFieldStaff = (role: Role): boolean => OFFICE.has(role);
