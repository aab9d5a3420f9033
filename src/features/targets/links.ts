import { withQuery } from '@/core/net/paths';

export const KPI_DETAIL_PATH = '/kpi';
export const KPI_RANKING_SCREEN = '/kpi/ranking';
export const KPI_WHOLE_TEAM_SCREEN = '/kpi/whole-team';
export const KPI_TEAM_SCREEN = '/kpi/team';
/** What a team sells without a target. */
export const KPI_TEAM_ITEMS_SCREEN = '/kpi/team-items';
export const KPI_MONTH_RULES_SCREEN = '/kpi/month-rules';

/** The scores of the viewer's people, opened on one team. */
export const kpiTeamScreen = (team: string | null): string =>
  team ? withQuery(KPI_TEAM_SCREEN, { team }) : KPI_TEAM_SCREEN;
