import type { ComponentType } from 'react';

import type { SectionId } from '../model/sections';
import { HrDaySection } from './HrDaySection';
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
import { StatusSection } from './StatusSection';
import { StudioSection } from './StudioSection';
import { TasksSection } from './TasksSection';
import { TeamSection } from './TeamSection';

/** What draws each section. An area that comes to Today adds its line here; without one its section is left out. */
export const SECTIONS: Partial<Record<SectionId, ComponentType<SectionProps>>> = {
  status: StatusSection,
  outbox: ProblemsSection,
  owner_sign: OwnerSignSection,
  tasks: TasksSection,
  owner_payroll: OwnerPayrollSection,
  pulse: PulseSection,
  designer: StudioSection,
  sales_error: SalesErrorSection,
  my_team: TeamSection,
  payroll: PayrollSection,
  my_requests: RequestsSection,
  hr_today: HrDaySection,
  owner_sales: OwnerSalesSection,
  news: NewsSection,
};
