import { useTodayEnv } from '../data/todayEnv';
import { cmTeamVM, myTeamVM } from '../model/teamVM';
import { MyTeam } from '../parts/MyTeam';
import { MyTeamRows } from '../parts/MyTeamRows';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';
import { TargetRows } from './TargetRows';

export function TeamSection({ view: { ctx, data, links, act } }: SectionProps) {
  const isLive = useTodayEnv() === null;
  const { performance, variant } = data;
  if (performance.kind !== 'team_status') return null;
  if (variant !== 'country_manager') {
    const vm = myTeamVM(ctx, performance.data);
    return (
      vm && (
        <SectionFrame title={vm.header}>
          <MyTeam vm={vm} />
        </SectionFrame>
      )
    );
  }
  const vm = cmTeamVM(ctx, performance.data);
  const { teamByRep } = links;
  return (
    vm && (
      <SectionFrame title={vm.header} link={vm.link} onLink={teamByRep ? () => act.open(teamByRep) : undefined}>
        <MyTeamRows vm={vm}>{isLive && <TargetRows ctx={ctx} onOpen={act.open} />}</MyTeamRows>
      </SectionFrame>
    )
  );
}
