import type { InsightId } from '../model/stories';

/** The stories stand on a dark ground, like slides. */
export const STORY = {
  ground: '#0D0709',
  ink: '#FFFFFF',
  ink2: 'rgba(255,255,255,0.82)',
  ink3: 'rgba(255,255,255,0.7)',
  seg: 'rgba(255,255,255,0.28)',
  chip: 'rgba(255,255,255,0.16)',
  row: 'rgba(255,255,255,0.09)',
  up: '#8FE3B5',
  down: '#FF9EA4',
  sheet: '#1C1418',
} as const;

export type GlowColors = readonly [string, string];

/** The light at the top and at the bottom of each story. Dark enough for white words. */
export const STORY_GLOWS: Record<InsightId, GlowColors> = {
  projected_end: ['#8E0410', '#5F4F38'],
  same_days_ly: ['#17566E', '#5A3354'],
  weakest_3: ['#7A4E0B', '#8E0410'],
  top_growers: ['#1B6443', '#17566E'],
  provinces_same_days: ['#5A3354', '#17566E'],
  stock_expiring: ['#7A4E0B', '#5F4F38'],
  pharmacies_stopped: ['#8E0410', '#5A3354'],
};
