import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';

import { writeNow } from '../../kit/writeNow';
import { parseTeamRules } from './parseTeamRules';

const TEAM_RULES_API = '/team-rules';
const BRAND_DAYS_API = '/team-rules/brand-days';
const BRAND_DAYS_CANCEL_API = '/team-rules/brand-days/cancel';

const load = async () => parseTeamRules(await realReadPorts.request('GET', TEAM_RULES_API));

export function useTeamRulesRead() {
  const read = useScreenRead(load);
  const write = writeNow(parseTeamRules, read.put);
  return {
    ...read,
    save: (patch: object) => write('PUT', TEAM_RULES_API, patch),
    saveBrandDay: (body: object) => write('POST', BRAND_DAYS_API, body),
    cancelBrandDay: (id: string) => write('POST', BRAND_DAYS_CANCEL_API, { id }),
  };
}

export type TeamRulesRead = ReturnType<typeof useTeamRulesRead>;
