/*
 * Requests one month's approved requests and returns what the parser makes of the answer.
 */
import { realReadPorts } from '@/core/feature/readPorts';
import { withQuery } from '@/core/net/paths';

import { parseTeamApproved } from './teamApproved';

export const fetchTeamApproved = async (month: string) =>
  parseTeamApproved(await realReadPorts.request('GET', withQuery('/team/approved', { month })));
