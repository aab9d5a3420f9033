/*
 * Shows the team board, for all courses or one, with a filter by part of the team. Course and team
 * key make the read path, so choosing a part reads anew. A message about a finished assignment
 * lies outside this screen's state and is shown as a toast on top.
 */
import { useLocalSearchParams } from 'expo-router';
import { useCallback, useMemo, useState } from 'react';

import { textOf } from '@/core/feature/parse';
import { useFirst } from '@/core/feature/useFirst';
import { Toast } from '@/ui/status/Toast';

import { parseTeam, teamReadPath } from '../../data/team';
import { TrainingListPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { assignedToast, setAssigned, useAssigned } from '../model/assignedMessage';
import { teamItems, teamTitle } from '../model/boardVM';
import type { TeamItem } from '../model/teamItem';
import { TeamCell } from '../parts/TeamCell';

const TOAST_MS = 4000;
/**
 * One shared array keeps its identity between renders, so the memo of the items is not broken
 * while there are no teams.
 */
const NO_TEAMS: never[] = [];
const onToastDone = () => setAssigned(null);

/** How the people below a manager are learning, all courses or one. */
export function TeamScreen() {
  const params = useLocalSearchParams();
  const courseId = textOf(params['course_id']);
  const [teamKey, setTeamKey] = useState(() => textOf(params['team']));
  const path = teamReadPath({ courseId, team: teamKey });
  const page = useTrainingPage({ path, parse: parseTeam, needs: 'team', home: '/services' });
  // A refused `team` field clears the filter during render. The null check ends this after one
  // pass; without it the state would be set again and again.
  const { ctx, nav, served, read, section: team } = page;
  // the server knows no such part of the team, or no longer
  if (teamKey !== null && read.invalid.some(({ field }) => field === 'team')) setTeamKey(null);

  // While no answer is ready, the filter is drawn from the teams already known, so it does not
  // vanish during a read or an error.
  const known = useFirst(() => (team.state === 'ready' ? team.body.teams : null));
  const teams = team.state === 'ready' ? team.body.teams : (known ?? NO_TEAMS);
  const items = useMemo(
    () => teamItems(ctx, { team, teams, served, courseId, teamKey }),
    [ctx, team, teams, served, courseId, teamKey],
  );
  // The entry with the empty key means no filter and becomes null.
  const draw = useCallback(
    (item: TeamItem) => <TeamCell item={item} h={{ onOpen: nav.open, onChoose: (key) => setTeamKey(key || null) }} />,
    [nav, setTeamKey],
  );

  const assigned = useAssigned();
  return (
    <>
      <TrainingListPage page={page} title={teamTitle(ctx, team, courseId)} items={items} draw={draw} />
      <Toast calm text={assigned && assignedToast(ctx, assigned)} onDone={onToastDone} shownMs={TOAST_MS} />
    </>
  );
}
