/** The face that the app shows an employee: what it puts first, what may be decided, which money is in view. */
export type TodayVariant = 'owner' | 'hr' | 'team_leader' | 'country_manager' | 'manager' | 'rep' | 'none';

export const TEAM_LEADER_ROLES: readonly unknown[] = ['team_leader', 'supervisor'];

/** The employee of a bootstrap, as far as it decides the face. */
interface VariantEmployee {
  readonly role_code?: unknown;
  readonly is_owner?: unknown;
  readonly is_hr?: unknown;
  readonly is_manager?: unknown;
}

/** `performanceKind`: which figures the bootstrap has for the employee. */
export function todayVariant(employee: VariantEmployee, performanceKind?: unknown): TodayVariant {
  const { role_code: role, is_owner: isOwner, is_hr: isHr, is_manager: isManager } = employee;
  if (isOwner === true) return 'owner';
  if (isHr === true) return 'hr';
  if (TEAM_LEADER_ROLES.includes(role)) return 'team_leader';
  if (role === 'country_manager') return 'country_manager';
  if (isManager === true) return 'manager';
  return role === 'medical_rep' || performanceKind === 'rep_sales' ? 'rep' : 'none';
}

const HR_DECIDERS: ReadonlySet<TodayVariant> = new Set(['owner', 'hr', 'country_manager', 'manager'] as const);
/** What team leaders decide as well. */
const TEAM_TYPES: ReadonlySet<string> = new Set(['leave', 'design_request', 'outside_invoice', 'team_request']);

/** Decides on everything that an employee may ask for, and sees what it costs. */
export const mayDecideHr = (variant: TodayVariant): boolean => HR_DECIDERS.has(variant);
export const mayDecideType = (variant: TodayVariant, requestType: string): boolean =>
  mayDecideHr(variant) || TEAM_TYPES.has(requestType);
