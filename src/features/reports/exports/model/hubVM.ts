/*
 * Builds the data of the reports hub: a lead text, sections of rows that lead on to a path, and
 * the recent export jobs. hubKinds decides which report kinds the viewer gets, and that one list
 * governs the lead, the sales section and which recent jobs are shown. The time is passed in as
 * nowMs, so the functions here read no clock themselves.
 */
import { clock } from '@/core/format/days';
import { iso } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { SalesServed } from '@/features/sales/capabilities';
import { reportNewPath } from '@/features/sales/links';
import type { SalesViewer } from '@/features/sales/viewer';
import type { IconName } from '@/ui/icon/glyphs';
import type { PillRecord } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import { expiresAtMs, jobState, type JobState, pruneJobs, type ReportJob } from '../data/recentJobs';
import { type ReportKind, REPORTS } from '../reportKinds';
import { hubKinds } from '../reportOffer';

export interface HubRow {
  readonly key: string;
  readonly icon: IconName;
  readonly tone: TileTone;
  readonly title: string;
  readonly meta: string;
  /**
   * Null when the row has no pill.
   */
  readonly pill: PillRecord | null;
  readonly target: string;
}

export interface RecentJobRow {
  readonly exportId: string;
  readonly kind: ReportKind;
  /**
   * Worked out from the job and the time when the rows are built, so it grows stale until they are
   * built again.
   */
  readonly state: JobState;
  readonly title: string;
  readonly meta: string;
  readonly tone: TileTone;
  readonly pill: PillRecord | null;
}

/**
 * The type asks for a tone for each state, so a new JobState does not compile until it has one
 * here.
 */
const TONES: Record<JobState, TileTone> = { preparing: 'trust', ready: 'green', failed: 'red', expired: 'stone' };

/**
 * Prunes the jobs first and then makes a row of each one left. Pruning and state use the same
 * nowMs, so both judge a job at the same moment.
 */
export function recentRowsVM(ctx: ViewContext, jobs: readonly ReportJob[], nowMs: number): RecentJobRow[] {
  // Only these two states carry a pill. Preparing and failed jobs find nothing here and end up
  // with null.
  const pills: Partial<Record<JobState, PillRecord>> = {
    ready: { label: ctx.t('reports.share'), tone: 'green' },
    expired: { label: ctx.t('reports.create_again'), tone: 'stone' },
  };
  return pruneJobs(jobs, nowMs).map((job) => {
    const state = jobState(job, nowMs);
    // The expiry time is handed to the text of every state, and it is up to each text whether it
    // uses it.
    return {
      exportId: job.exportId,
      kind: job.kind,
      state,
      title: ctx.t(`reports.kind_${job.kind}`),
      meta: ctx.t(`reports.recent_${state}`, { time: iso(ctx, clock(expiresAtMs(job))) }),
      tone: TONES[state],
      pill: pills[state] ?? null,
    };
  });
}

interface Facts {
  readonly served: SalesServed;
  readonly viewer: SalesViewer;
  /** The way to the monthly comparison, for those who have it. */
  readonly compare: string | null;
  readonly jobs: readonly ReportJob[];
  readonly nowMs: number;
}

export function hubVM(ctx: ViewContext, { served, viewer, compare, jobs, nowMs }: Facts) {
  // Worked out once and used again below to filter the recent jobs, so that a job of a kind the
  // viewer does not get is left out.
  const kinds = hubKinds(served, viewer);
  // Without a path there is no row, and the empty section is then dropped below.
  const comparison: HubRow[] = compare
    ? [
        {
          key: 'compare',
          icon: 'chart',
          tone: 'blue',
          title: ctx.t('reports.monthly_comparison'),
          meta: ctx.t('reports.monthly_comparison_meta'),
          pill: null,
          target: compare,
        },
      ]
    : [];
  const reports = kinds.map((kind): HubRow => {
    const { icon, tone, money } = REPORTS[kind];
    // The rule goes on a line of its own below the meta text, and only for the alpha report while
    // its action scope is served.
    const rule = kind === 'alpha' && served['alpha.action_scope'] ? `\n${ctx.t('sales.action_list_rule')}` : '';
    // True when the report kind deals in money and the viewer has no money figures. The row stays,
    // with a pill that says so.
    const isBare = money && !viewer.money;
    return {
      key: kind,
      icon,
      tone,
      title: ctx.t(`reports.kind_${kind}`),
      meta: ctx.t(`reports.kind_${kind}_meta`) + rule,
      pill: isBare ? { label: ctx.t('reports.pieces_only'), tone: 'stone' } : null,
      target: reportNewPath(kind),
    };
  });
  // Empty sections are removed, so their titles do not stand alone. A viewer with no kinds and no
  // comparison gets a null lead, no sections and no recent jobs.
  return {
    lead: kinds.length > 0 ? ctx.t(viewer.money ? 'reports.lead' : 'reports.lead_pieces') : null,
    sections: [
      { key: 'compare', title: ctx.t('reports.section_compare'), rows: comparison },
      { key: 'sales', title: ctx.t('reports.section_sales'), rows: reports },
    ].filter(({ rows }) => rows.length > 0),
    recent: recentRowsVM(ctx, jobs, nowMs).filter(({ kind }) => kinds.includes(kind)),
  };
}
