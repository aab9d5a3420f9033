/*
 * Shows how a team's day is going as a strip of sums over a list of member rows, fed by a single
 * reading from useTeamToday. Until there is data it shows either a wait or a failure with a retry.
 * Once data is there, a later failure keeps the old rows and puts a warning above them with the
 * time of the last good reading. A press on a row leads to that person's day, while its missed
 * action fills local state that the one MissedSheet below the list reads.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';

import { CountStrip } from '../../kit/CountStrip';
import { look } from '../../kit/look';
import { Notice, Waiting } from '../../kit/Notice';
import { ASSIGNMENTS_PATH, myDayPersonPath } from '../../links';
import { type TeamMemberDay, useTeamToday } from '../../workday/teamDay';
import { teamTotals } from '../model/teamRows';
import { Banner } from './Banner';
import { MissedSheet } from './team/MissedSheet';
import { TeamRow } from './team/TeamRow';

/** How everybody below a leader is doing today. */
export function TeamView({ ctx }: { ctx: ViewContext }) {
  const { t } = ctx;
  const { data: members, dataUpdatedAt, isError, refetch } = useTeamToday(true);
  // The member and the visibility are kept apart because closing only turns visible off. The sheet
  // so keeps its member after it is closed, and null occurs only before the first opening.
  const [missed, setMissed] = useState<{ member: TeamMemberDay | null; visible: boolean }>({
    member: null,
    visible: false,
  });
  const nav = useNav();
  // Without data the sums run over an empty list. The strip is drawn only for one member or more,
  // so those sums are not shown.
  const totals = teamTotals(members ?? []);
  const retry = () => void refetch();
  return (
    <>
      {!members && (isError ? <Notice text={t('myDay.team.failed')} onRetry={retry} /> : <Waiting />)}
      {members && isError && (
        <Notice
          warn
          text={t('myDay.team.old', { when: when(ctx, new Date(dataUpdatedAt).toISOString()) })}
          onRetry={retry}
        />
      )}
      {members?.length === 0 && <Notice text={t('myDay.team.empty')} />}
      {members && members.length > 0 && (
        <>
          <CountStrip
            counts={[
              { label: t('myDay.team.atWorkOf', { n: members.length }), value: totals.atWork },
              { label: t('myDay.team.visitsToday'), value: totals.visits },
              { label: t('myDay.team.missedTitle'), value: totals.missed },
            ]}
          />
          <View style={look.plate}>
            {members.map((member, at) => (
              <TeamRow
                key={member.employee_id}
                ctx={ctx}
                member={member}
                first={at === 0}
                onOpen={() => nav.open(myDayPersonPath(member.employee_id))}
                onMissed={() => setMissed({ member, visible: true })}
              />
            ))}
          </View>
        </>
      )}
      <Banner icon="people-outline" title={t('myDay.team.assignments')} onPress={() => nav.open(ASSIGNMENTS_PATH)} />
      <MissedSheet ctx={ctx} {...missed} onClose={() => setMissed({ ...missed, visible: false })} />
    </>
  );
}
