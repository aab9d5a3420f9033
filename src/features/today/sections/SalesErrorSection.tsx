import { Note } from '@/ui/status/Note';

import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** The server had no figures for somebody whose day begins with them. */
export const SalesErrorSection = ({ view: { ctx } }: SectionProps) => (
  <SectionFrame>
    <Note tone="warning" text={ctx.t('today.sales_failed_title')} />
  </SectionFrame>
);
