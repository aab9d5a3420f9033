import { pathOf, withQuery } from '@/core/net/paths';

/** Baghdad days, both ends included. */
export interface ReportPeriod {
  readonly from: string;
  readonly to: string;
}

// the reads stand under "/field/daily", where those who may see money keep it
export const teamPath = ({ from, to }: ReportPeriod, brandId: string | null): string =>
  withQuery('/field/daily', { from, to, brand_id: brandId });
export const personPath = (employeeId: string, { from, to }: ReportPeriod): string =>
  withQuery(pathOf('/field/daily', employeeId), { from, to });
export const dayRoutePath = (employeeId: string, day: string): string =>
  withQuery(pathOf('/field/daily', employeeId, 'route'), { date: day });
export const teamExportPath = ({ from, to }: ReportPeriod, brandId: string | null): string =>
  withQuery('/field/team/export', { from, to, brand_id: brandId });
export const clientFlagResolvePath = (id: string): string => pathOf('/field/team/client-flags', id, 'resolve');
