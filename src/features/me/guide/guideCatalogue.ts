import { lookUp } from '@/core/feature/lookUp';
import type { Language } from '@/core/lang/i18n';
import { servers } from '@/core/net/servers';

/** What somebody's work is, as far as the guide goes by it. */
export type GuideAudience = 'owner' | 'hr' | 'team' | 'field' | 'cm' | 'pm' | 'basic';

export interface GuideVideo {
  readonly n: number;
  /** Where its files are. */
  readonly folder: 'v1' | 'v2';
  /** Its length in each language. */
  readonly secs: Readonly<Record<Language, number>>;
  /** "design": whoever may ask for a design. */
  readonly for: 'all' | 'design' | readonly GuideAudience[];
}

const video = (n: number, ar: number, en: number, audience: GuideVideo['for']): GuideVideo => ({
  n,
  folder: n <= 2 ? 'v1' : 'v2',
  secs: { ar, en },
  for: audience,
});

const SALES: readonly GuideAudience[] = ['field', 'team', 'pm', 'cm', 'hr'];

/** The videos in the order of the list. A title is the text `me.guide_v` with the number. */
export const GUIDE_CATALOGUE: readonly GuideVideo[] = [
  video(1, 58, 71, 'all'),
  video(2, 55, 61, ['field', 'team']),
  video(26, 136, 154, ['field', 'team', 'cm']),
  video(28, 155, 155, SALES),
  video(29, 98, 98, SALES),
  video(30, 67, 67, SALES),
  video(31, 78, 78, SALES),
  video(32, 72, 72, SALES),
  video(33, 92, 92, SALES),
  video(34, 60, 60, SALES),
  video(35, 54, 54, SALES),
  video(16, 115, 130, ['field', 'team', 'pm']),
  video(17, 90, 95, ['field']),
  video(18, 146, 160, ['team']),
  video(19, 167, 160, ['cm']),
  video(20, 113, 114, ['cm']),
  video(21, 119, 114, ['cm']),
  video(22, 159, 158, ['cm']),
  video(23, 134, 158, ['pm']),
  video(24, 140, 159, ['hr']),
  video(25, 165, 200, 'design'),
  video(27, 111, 123, 'all'),
  video(11, 118, 126, 'all'),
  video(12, 199, 205, 'all'),
  video(13, 116, 119, 'all'),
  video(14, 147, 158, 'all'),
  video(15, 105, 118, 'all'),
];

const ROLES: Readonly<Record<string, GuideAudience>> = {
  team_leader: 'team',
  supervisor: 'team',
  medical_rep: 'field',
  senior_medical_rep: 'field',
  pharmacy_line_rep: 'field',
  rep: 'field',
  rep_sales: 'field',
  country_manager: 'cm',
  product_manager: 'pm',
  product_specialist: 'pm',
};

export function guideAudience(role: string | null, isOwner: boolean, isHr = false): GuideAudience {
  if (isOwner || role === 'owner') return 'owner';
  if (isHr) return 'hr';
  const name = role?.trim().toLowerCase() ?? '';
  return lookUp(ROLES, name) ?? 'basic';
}

const find = (n: number) => GUIDE_CATALOGUE.find((entry) => entry.n === n);

export function isFor(entry: GuideVideo, audience: GuideAudience, design: boolean): boolean {
  if (entry.for === 'all' || audience === 'owner') return true;
  return entry.for === 'design' ? design : entry.for.includes(audience);
}

export const guideKnown = (n: number): boolean => find(n) !== undefined;

export function guideAllows(audience: GuideAudience, n: number, design = false): boolean {
  const entry = find(n);
  return entry !== undefined && isFor(entry, audience, design);
}

/** The videos are open to everybody: no token goes there. */
const GUIDE_BASE = `${servers.backend}/storage/v1/object/public/app-guide`;

const addressOf = (kind: string, n: number, ending: string) =>
  `${GUIDE_BASE}/${find(n)?.folder ?? 'v1'}/${kind}-${n}-${ending}`;

export const guideVideoUrl = (n: number, lang: Language): string => addressOf('guide', n, `${lang}.mp4`);
export const guidePosterUrl = (n: number, lang: Language): string => addressOf('poster', n, `${lang}.jpg`);
