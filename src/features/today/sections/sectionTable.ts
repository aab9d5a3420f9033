import type { ComponentType } from 'react';

import type { SectionId } from '../model/sections';
import { HrDaySection } from './HrDaySection';
import { KpiSection } from './KpiSection';
import { MySalesSection } from './MySalesSection';
import { MyTargetsSection } from './MyTargetsSection';
import { MyVisitsSection } from './MyVisitsSection';
import { NewsSection } from './NewsSection';
import { OwnerPayrollSection } from './OwnerPayrollSection';
import { OwnerSalesSection } from './OwnerSalesSection';
import { OwnerSignSection } from './OwnerSignSection';
import { OwnFlagsSection } from './OwnFlagsSection';
import { PayrollSection } from './PayrollSection';
import { ProblemsSection } from './ProblemsSection';
import { PulseSection } from './PulseSection';
import { RequestsSection } from './RequestsSection';
import { SalesErrorSection } from './SalesErrorSection';
import type { LateSectionProps } from './sectionProps';
import { SignatureSection } from './SignatureSection';
import { StatusSection } from './StatusSection';
import { StudioSection } from './StudioSection';
import { TasksSection } from './TasksSection';
import { TeamFlagsSection } from './TeamFlagsSection';
import { TeamKpiSection } from './TeamKpiSection';
import { TeamPiecesSection } from './TeamPiecesSection';
import { TeamProgressSection } from './TeamProgressSection';
import { TeamSalesSection } from './TeamSalesSection';
import { TeamSection } from './TeamSection';

/** What draws each section. Only the header has none: it stands above them all. */
export const SECTIONS: Partial<Record<SectionId, ComponentType<LateSectionProps>>> = {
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
  team_pieces: TeamPiecesSection,
  team_sales: TeamSalesSection,
  cm_progress: TeamProgressSection,
  my_targets: MyTargetsSection,
  my_sales: MySalesSection,
  my_visits: MyVisitsSection,
  flags_mine: OwnFlagsSection,
  team_flags: TeamFlagsSection,
  sales_error: SalesErrorSection,
  my_team: TeamSection,
  payroll: PayrollSection,
  my_requests: RequestsSection,
  hr_today: HrDaySection,
  owner_sales: OwnerSalesSection,
  news: NewsSection,
};
