import { memo, useDeferredValue } from 'react';

import { isStillOf } from '@/core/feature/isStillOf';
import { TodayCard } from '@/features/collect/TodayCard';
import { useStudioServed } from '@/features/design/useStudioServed';
import { useRqMe } from '@/features/requests/useRqMe';
import { Contained } from '@/ui/page/guard/Contained';

import { useTodayEnv } from '../data/todayEnv';
import { type LateCards, useLateCards } from '../data/useLateCards';
import { myTargetsHolds } from '../data/useMyTargetsCard';
import { type SectionId, todayFace, type TodaySection, todaySections } from '../model/sections';
import { CalmSection, EmptyToday } from '../sections/EmptyToday';
import { FirstToday } from '../sections/FirstToday';
import { GlanceSection } from '../sections/GlanceSection';
import { MonthRulesSection } from '../sections/MonthRulesSection';
import type { LateSectionProps, TodayView } from '../sections/sectionProps';
import { SECTIONS } from '../sections/sectionTable';
import { StatusSection } from '../sections/StatusSection';

/** The sections above the day in figures. */
const FIRST: ReadonlySet<string> = new Set(['status', 'outbox', 'owner_sign', 'pulse', 'designer']);
/** Sections that ask for nothing: a page of them alone says that nothing is waiting. */
const QUIET: ReadonlySet<string> = new Set(['status', 'owner_payroll', 'news']);

function sectionsOf(
  { ctx, data, receivedAt, state, pulse }: TodayView,
  { tasks, myTargets, progress, ownFlags, teamFlags }: LateCards,
  ownerDecisions: number,
  designer: boolean,
  isAfterFirstFrame: boolean,
): readonly TodaySection[] {
  const { performance } = data;
  // its scores are read by the section itself, which must not hold up the first frame
  const teamKpi = isAfterFirstFrame && performance.kind === 'team_status' && performance.data.team_pieces !== null;
  const extras = {
    outboxProblems: state.problems.length,
    queuedRequests: state.queuedLeave.length,
    ownerDecisions,
    designer,
    tasks: tasks !== null,
    teamKpi,
    myTargets: myTargetsHolds(myTargets),
    cmProgress: progress !== null,
    ownFlags: ownFlags?.count,
    teamFlags: teamFlags?.count,
  };
  // a page of nothing but these has to say that nothing is waiting
  const isBlank: Partial<Record<SectionId, boolean>> = {
    pulse: !pulse,
    hr_today: !isStillOf('day', receivedAt, ctx.now),
  };
  return todaySections(data, extras).filter(({ id }) => SECTIONS[id] && !isBlank[id]);
}

/** The day, section by section. */
function Day({ view }: { view: TodayView }) {
  // what lies below the edge of the screen must not hold up the first frame
  const isWhole = useDeferredValue(true, false);
  const isLive = useTodayEnv() === null;
  const cards = useLateCards(view.ctx, view.data, isLive, isLive && isWhole);
  const { tasks } = cards;
  const isOwner = isLive && view.data.variant === 'owner';
  const { waiting } = useRqMe(isOwner);
  const isDesigner = useStudioServed() && isLive;
  const sections = sectionsOf(view, cards, isOwner ? waiting.length : 0, isDesigner, isLive && isWhole);
  const forced = sections.some(({ id }) => (id === 'tasks' ? !tasks?.give : !QUIET.has(id)));
  const face = todayFace(view.state.screen, forced || tasks !== null);
  const glance = (
    <Contained where="today.glance" input={view}>
      <GlanceSection view={view} />
    </Contained>
  );
  const collections = isLive && isWhole && (
    <Contained where="today.collect" input={view}>
      <TodayCard />
    </Contained>
  );
  const monthRules = isLive && isWhole && (
    <Contained where="today.month_rules" input={view}>
      <MonthRulesSection view={view} />
    </Contained>
  );
  if (face !== 'sections') {
    return (
      <>
        <Contained where="today.status" input={view}>
          <StatusSection view={view} />
        </Contained>
        {collections}
        <Contained where={`today.${face}`} input={view}>
          {face === 'empty' ? <EmptyToday view={view} /> : <FirstToday view={view} />}
        </Contained>
        {glance}
        {monthRules}
      </>
    );
  }
  const after = sections.findLastIndex(({ id }) => FIRST.has(id)) + 1;
  return (
    <>
      <Sections view={view} cards={cards} sections={sections.slice(0, after)} />
      {collections}
      {!forced && <CalmSection view={view} />}
      {glance}
      <Sections view={view} cards={cards} sections={sections.slice(after, isWhole ? undefined : after + 1)} />
      {monthRules}
    </>
  );
}

/** The reads stand one component below: right in a `memo`, React leaves an effect event at its first render. */
export const TodayBody = memo(function TodayBody({ view }: { view: TodayView }) {
  return <Day view={view} />;
});

const Sections = ({ view, cards, sections }: LateSectionProps & { sections: readonly TodaySection[] }) =>
  sections.map(({ id, size }) => {
    const Section = SECTIONS[id];
    return (
      Section && (
        <Contained key={id} where={`today.${id}`} input={view}>
          <Section view={view} size={size} cards={cards} />
        </Contained>
      )
    );
  });
