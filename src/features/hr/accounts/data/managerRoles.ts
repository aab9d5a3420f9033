/** The roles whose accounts may have others under them. */
export const MANAGER_ROLE_CODES: ReadonlySet<string> = new Set([
  'owner',
  'admin',
  'brand_manager',
  'country_manager',
  'supervisor',
  'team_leader',
]);
