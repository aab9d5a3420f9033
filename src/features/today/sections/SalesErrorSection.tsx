import { Note } from '@/ui/status/Note';

import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** The server had no figures for somebody whose day begins with them. A country manager's sales card says it itself. */
export const SalesErrorSection = ({ view: { ctx, data } }: SectionProps) =>
  data.variant !== 'country_manager' && (
    <SectionFrame>
      <Note tone="warning" text={ctx.t('today.sales_failed_title')} />
    </SectionFrame>
  );
