import type { MeBootstrap } from './meBootstrap';

const SAMPLE_APPROVERS_CAPABILITY = 'settings.sample_approvers';
const TEAM_RULES_CAPABILITY = 'team.rules';
const TEAM_STRUCTURE_CAPABILITY = 'team.structure';

type Boot = MeBootstrap | null;
type Lists = 'supported_mutations' | 'served_collections' | 'served_capabilities';

const holds =
  (list: Lists, name: string) =>
  (boot: Boot): boolean =>
    boot?.[list].includes(name) ?? false;

// what the server gives the employee; nothing before the first bootstrap

export const prefsServed = holds('supported_mutations', 'prefs.update');
export const correctionServed = holds('supported_mutations', 'hr_request.create');
export const myDetailsServed = holds('served_collections', 'my_details');
export const workCardServed = holds('served_collections', 'card');
export const sampleApproversServed = holds('served_capabilities', SAMPLE_APPROVERS_CAPABILITY);
export const teamRulesServed = holds('served_capabilities', TEAM_RULES_CAPABILITY);
export const teamStructureServed = holds('served_capabilities', TEAM_STRUCTURE_CAPABILITY);

/** A country manager signs in any case, whoever works on HR's papers only where these are served. */
export function signatureServed(boot: Boot): boolean {
  if (!boot) return false;
  const { role_code: role, is_owner: isOwner, is_hr: isHr } = boot.employee;
  if (role === 'country_manager' || holds('served_capabilities', 'people.signature')(boot)) return true;
  return holds('served_capabilities', 'hr.documents')(boot) && (isOwner || isHr || role === 'owner');
}
