import { realReadPorts } from '@/core/feature/readPorts';
import { type ScreenRead, useScreenRead } from '@/core/feature/useScreenRead';

import { parseTeamRules, type TeamRules } from './parseTeamRules';
import { TEAM_RULES_API } from './rulesWrites';

const load = async () => parseTeamRules(await realReadPorts.request('GET', TEAM_RULES_API));

export type TeamRulesRead = ScreenRead<TeamRules>;
export const useTeamRulesRead = (): TeamRulesRead => useScreenRead(load);
