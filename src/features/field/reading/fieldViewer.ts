import { moneyAllowed } from '@/core/feature/moneyAllowed';
import { TEAM_LEADER_ROLES, todayVariant } from '@/core/feature/todayVariant';

import type { FieldBootstrap } from './fieldBootstrap';

/** Who looks at the field reports. */
export interface FieldViewer {
  readonly employeeId: string | null;
  /** One's own work, a team's, a country manager's teams, the company's. */
  readonly scope: 'self' | 'mgr' | 'cm' | 'all';
  readonly money: boolean;
  /** May review the flags on other people's visits. */
  readonly reviewer: boolean;
  /** A representative who also manages people. */
  readonly repManager: boolean;
}

const NOBODY: FieldViewer = { employeeId: null, scope: 'self', money: false, reviewer: false, repManager: false };

const isOwner = ({ employee }: FieldBootstrap): boolean => employee.is_owner || employee.role_code === 'owner';
const leads = ({ employee }: FieldBootstrap): boolean =>
  employee.role_code === 'country_manager' || TEAM_LEADER_ROLES.includes(employee.role_code);

/** The server's own word wins, whatever it is. */
function fieldScopeOf(boot: FieldBootstrap): string {
  if (boot.employee.field_scope) return boot.employee.field_scope;
  if (isOwner(boot) || boot.permissions.all_brands) return 'all';
  return leads(boot) ? 'team' : 'self';
}

export function viewerOf(boot: FieldBootstrap | null): FieldViewer {
  if (!boot) return NOBODY;
  const { employee } = boot;
  const isCountryManager = employee.role_code === 'country_manager';
  const word = fieldScopeOf(boot);
  const scope = word === 'all' ? 'all' : word !== 'team' ? 'self' : isCountryManager ? 'cm' : 'mgr';
  return {
    employeeId: employee.employee_id,
    scope,
    money: moneyAllowed(todayVariant(employee), 'sales'),
    reviewer: isOwner(boot) || isCountryManager,
    repManager: employee.level === 'rep' && !isOwner(boot) && !leads(boot) && scope === 'mgr',
  };
}

export const fieldLevel = (boot: FieldBootstrap | null): string | null =>
  boot?.served_capabilities.includes('org.tiers') ? boot.employee.level : null;

export const isManager = ({ scope }: FieldViewer): boolean => scope !== 'self';
