import type { TodayVariant } from '@/core/feature/todayVariant';

/**
 * What the page of targets is for somebody: "team_edit" and "delegated" set a team's targets, "supervisor" and
 * "team_leader" read them, and "own" is for everybody else.
 */
export type TargetsView = 'team_edit' | 'delegated' | 'supervisor' | 'team_leader' | 'own';

/** `orgLevel` is only known where "org.tiers" is served. */
export function targetsView(editServed: boolean, variant: TodayVariant, orgLevel: string | null = null): TargetsView {
  if (editServed) return variant === 'owner' || variant === 'country_manager' ? 'team_edit' : 'delegated';
  if (orgLevel === 'supervisor') return 'supervisor';
  return variant === 'team_leader' ? 'team_leader' : 'own';
}

/** A brand's targets are those of every team, so they are not for somebody who only sets the own team's. */
export const setsBrands = (editServed: boolean, variant: TodayVariant): boolean =>
  targetsView(editServed, variant) === 'team_edit';
