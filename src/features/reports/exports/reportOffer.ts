import type { SalesServed } from '@/features/sales/capabilities';
import type { SalesViewer } from '@/features/sales/viewer';

import { REPORT_KINDS, type ReportKind, REPORTS } from './reportKinds';

/** The reports that somebody may order. Representatives order none, whatever the server lists. */
export const hubKinds = (served: SalesServed, { variant }: Pick<SalesViewer, 'variant'>): ReportKind[] =>
  served['sales.export'] && variant !== 'rep' && variant !== 'none'
    ? REPORT_KINDS.filter((kind) => served[REPORTS[kind].needs])
    : [];
