import type { ComponentType } from 'react';

import type { SectionId } from '../model/sections';
import { HrDaySection } from './HrDaySection';
import { KpiSection } from './KpiSection';
import { NewsSection } from './NewsSection';
import { OwnerPayrollSection } from './OwnerPayrollSection';
import { OwnerSalesSection } from './OwnerSalesSection';
import { OwnerSignSection } from './OwnerSignSection';
import { PayrollSection } from './PayrollSection';
import { ProblemsSection } from './ProblemsSection';
import { PulseSection } from './PulseSection';
import { RequestsSection } from './RequestsSection';
import { SalesErrorSection } from './SalesErrorSection';
import type { SectionProps } from './sectionProps';
import { SignatureSection } from './SignatureSection';
import { StatusSection } from './StatusSection';
import { StudioSection } from './StudioSection';
import { TasksSection } from './TasksSection';
import { TeamKpiSection } from './TeamKpiSection';
import { TeamSection } from './TeamSection';

/** What draws each section. An area that comes to Today adds its line here; without one its section is left out. */
export const SECTIONS: Partial<Record<SectionId, ComponentType<SectionProps>>> = {
  status: StatusSection,
  outbox: ProblemsSection,
  signature_setup: SignatureSection,
  owner_sign: OwnerSignSection,
  kpi: KpiSection,
  tasks: TasksSection,
  owner_payroll: OwnerPayrollSection,
  pulse: PulseSection,
  designer: StudioSection,
  team_kpi: TeamKpiSection,
  sales_error: SalesErrorSection,
  my_team: TeamSection,
  payroll: PayrollSection,
  my_requests: RequestsSection,
  hr_today: HrDaySection,
  owner_sales: OwnerSalesSection,
  news: NewsSection,
};
