import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { HeroTone } from '@/ui/list/SummaryHero';

import type { LocalRequestRow } from '../data/localRequests';
import type { OwnRequestRow } from '../ownRequests';
import { localNoun, requestNoun } from '../requestNoun';
import type { RequestDetailVM } from './requestViews';

const TONES: Readonly<Record<string, HeroTone | undefined>> = { leave: 'trust', reimbursement: 'amber' };

/** The line above one request: the days of a leave, else what kind of request it is. */
export function detailHeroVM(
  ctx: ViewContext,
  { kind, id, type: vmType, title, meta, pill }: RequestDetailVM,
  { requests, local }: { readonly requests: readonly OwnRequestRow[]; readonly local: readonly LocalRequestRow[] },
) {
  const request = kind === 'server' ? requests.find((each) => each.id === id) : undefined;
  const row = kind === 'local' ? local.find((each) => each.id === id) : undefined;
  const type = request?.type ?? vmType.replace(/\.create$/, '');
  const noun = request ? requestNoun(ctx, request) : row ? localNoun(ctx, row.type, row.body) : title;
  const days = (type === 'leave' && request?.detail?.working_days) || 0;
  const look = { tone: lookUp(TONES, type) ?? 'stone', sub: meta, pill };
  if (days <= 0) return { ...look, label: '', big: null, unit: null, word: noun };
  const unit = tx(ctx, 'services.days_unit_after_numeral', { count: days });
  return { ...look, label: noun, big: String(days), unit, word: null };
}
