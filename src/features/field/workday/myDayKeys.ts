const PLAN_KEY_ROOT = 'field-plan';

/** The roots of My Day's queries. Refreshing a root reaches the plan of every position. */
export const MY_DAY_KEYS = {
  plan: [PLAN_KEY_ROOT],
  role: ['field-role'],
  team: ['field-team-today'],
  missed: ['field-plan-missed'],
} as const;
