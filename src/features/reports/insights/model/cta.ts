import { lookUp } from '@/core/feature/lookUp';
import { withQuery } from '@/core/net/paths';
import type { BiSource } from '@/features/sales/biStore';
import { ERP_PATH, vendaroLinks } from '@/features/sales/links';

import type { InsightCard } from '../data/answer';
import type { StoryModel } from './story';

export interface StoryCta {
  readonly tool: BiSource;
  readonly href: string;
  /** The tool opens with these. */
  readonly brandIds: readonly string[];
}

/** The server's names of what a story is about, and the tabs that show it. */
const CTA_TABS = {
  alpha: { summary: 'monthly', products: 'sku', provinces: 'province', stock: 'stock', returns: 'returns' },
  vendaro: {
    summary: 'summary',
    reps: 'reps',
    products: 'products',
    provinces: 'regions',
    pharmacies: 'pharmacies',
  },
} as const;

/** What only one of the tools has. */
const ELSEWHERE: Readonly<Record<string, BiSource>> = {
  stock: 'alpha',
  returns: 'alpha',
  pharmacies: 'vendaro',
  reps: 'vendaro',
};

/** The page behind a story, in its own tool or in the one that has it. */
export function ctaTarget({ source, served, brandIds }: StoryModel, link: InsightCard['link']): StoryCta | null {
  if (!link) return null;
  const tabIn = (tool: BiSource) => (served[tool] ? lookUp(CTA_TABS[tool], link.tab) : undefined);
  const tool = tabIn(source) ? source : lookUp(ELSEWHERE, link.tab);
  const tab = tool && tabIn(tool);
  if (!tool || !tab) return null;
  const { status } = link.params;
  const href =
    tool === 'alpha'
      ? withQuery(ERP_PATH, { tab })
      : vendaroLinks.home(tab, typeof status === 'string' ? status : null);
  return { tool, href, brandIds: [...brandIds] };
}
