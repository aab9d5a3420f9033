import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { Issue } from '../data/parseIssues';

/** The first that fits any problem counts. */
const RULES: readonly (readonly [TextKey, (issue: Issue) => boolean])[] = [
  ['tasks.err_month_closed', ({ code }) => code.includes('month_closed')],
  ['tasks.err_out_of_range', ({ code }) => /out_of_range|past|before/.test(code)],
  ['tasks.err_files_required', ({ field, code }) => field === 'file_ids' && code === 'required'],
  ['tasks.err_files_failed', ({ field }) => field === 'file_ids'],
  ['tasks.err_people_required', ({ field }) => field === 'people'],
  ['tasks.err_body_required', ({ field }) => field === 'body'],
  ['tasks.err_forbidden', ({ code }) => /forbidden|not_allowed/.test(code)],
  ['tasks.err_gone', ({ code }) => /not_found|gone/.test(code)],
];

export const errorLine = (ctx: ViewContext, issues: readonly Issue[]): string =>
  ctx.t(RULES.find(([, fits]) => issues.some(fits))?.[0] ?? 'tasks.err_generic');
