import { type KpiRead, useKpiRead } from '../kpiRead';
import { type MonthRules, monthRulesPath, parseMonthRules } from './data/monthRules';

export const useMonthRules = (month: string): KpiRead<MonthRules> =>
  useKpiRead(monthRulesPath(month), parseMonthRules, { namesMonth: true });
