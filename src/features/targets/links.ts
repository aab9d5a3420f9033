import { pathOf, withQuery } from '@/core/net/paths';
import { TARGETS_PATH } from '@/features/sales/links';

export const KPI_DETAIL_PATH = '/kpi';
export const KPI_RANKING_SCREEN = '/kpi/ranking';
export const KPI_WHOLE_TEAM_SCREEN = '/kpi/whole-team';
const KPI_TEAM_SCREEN = '/kpi/team';
/** What a team sells without a target. */
export const KPI_TEAM_ITEMS_SCREEN = '/kpi/team-items';
export const KPI_MONTH_RULES_SCREEN = '/kpi/month-rules';

/** The scores of the viewer's people, opened on one team. */
export const kpiTeamScreen = (team: string | null): string =>
  team ? withQuery(KPI_TEAM_SCREEN, { team }) : KPI_TEAM_SCREEN;

/** The visits behind somebody's strong findings of a month. The name is only shown. */
export const strongVisitsScreen = (employeeId: string, month: string, name: string): string =>
  withQuery('/kpi/strong-visits', { employee_id: employeeId, month, name: name || null });

const board = (brandId: string, period: string | null) => ({ brand_id: brandId || null, period });

/** The page of targets, opened on one brand and month. */
export const teamTargetsPath = (brandId: string, period: string | null): string =>
  withQuery(TARGETS_PATH, board(brandId, period));
/** One person's figures on a team's board. */
export const teamRepPath = (employeeId: string, brandId: string, period: string | null): string =>
  withQuery(pathOf(TARGETS_PATH, 'team', employeeId), board(brandId, period));
/** What a change to a team's targets would do, before it counts. */
export const teamReviewPath = (brandId: string, period: string | null): string =>
  withQuery(pathOf(TARGETS_PATH, 'review'), board(brandId, period));
/** The same by name, where one person's or the brand's targets are opened and a month is copied. */
export const targetListPath = (brandId: string, period: string | null): string =>
  withQuery(pathOf(TARGETS_PATH, 'list'), board(brandId, period));
/** What each representative of a brand could sell. */
export const suggestHref = (brandId: string, period: string | null): string =>
  withQuery(pathOf(TARGETS_PATH, 'suggest', brandId), { period });
