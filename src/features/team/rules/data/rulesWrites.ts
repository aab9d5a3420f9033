import { UnreadableError } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';

import type { BrandDayBody } from './brandDayForm';
import { parseTeamRules } from './parseTeamRules';

export const TEAM_RULES_API = '/team-rules';

/** The rules, once the day is among them; null before. */
async function findBrandDay({ brand_id: brand, from, to, reason }: BrandDayBody): Promise<unknown> {
  const answer = await realReadPorts.request('GET', TEAM_RULES_API);
  const rules = parseTeamRules(answer);
  if (!rules) throw new UnreadableError();
  const own = rules.kind === 'edit' ? [rules.settings.brand_days_off] : [];
  const days = [...own, ...rules.standinFor.map((each) => each.brand_days_off)].flatMap(({ items }) => items);
  const isIt = (day: (typeof days)[number]) =>
    day.brand.id === brand && day.from === from && day.to === to && day.reason === reason;
  return days.some(isIt) ? answer : null;
}

/** Each answers all of the rules. */
export const rulesWrites = {
  save: (patch: object): OnlineWrite => ({ method: 'PUT', path: TEAM_RULES_API, body: patch, repeat: 'harmless' }),
  saveBrandDay: (body: BrandDayBody): OnlineWrite<BrandDayBody> => ({
    method: 'POST',
    path: `${TEAM_RULES_API}/brand-days`,
    body,
    repeat: body.id ? 'harmless' : { about: body.brand_id, look: findBrandDay },
  }),
  cancelBrandDay: (id: string): OnlineWrite => ({
    method: 'POST',
    path: `${TEAM_RULES_API}/brand-days/cancel`,
    body: { id },
    repeat: 'harmless',
  }),
};
