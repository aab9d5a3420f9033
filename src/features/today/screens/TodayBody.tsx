import { memo, useDeferredValue } from 'react';

import { useRqMe } from '@/features/requests/useRqMe';
import { Contained } from '@/ui/page/guard/Contained';

import { useTodayEnv } from '../data/todayEnv';
import { todayFace, type TodaySection, todaySections } from '../model/sections';
import { CalmSection, EmptyToday } from '../sections/EmptyToday';
import { FirstToday } from '../sections/FirstToday';
import { GlanceSection } from '../sections/GlanceSection';
import type { SectionProps, TodayView } from '../sections/sectionProps';
import { SECTIONS } from '../sections/sectionTable';
import { StatusSection } from '../sections/StatusSection';

/** These come first, and then the day in figures. */
const FIRST: ReadonlySet<string> = new Set(['status', 'outbox', 'owner_sign', 'pulse']);
/** A page of nothing else says that nothing is waiting. */
const QUIET: ReadonlySet<string> = new Set(['status', 'owner_payroll', 'news']);

function sectionsOf({ data, state, pulse }: TodayView, ownerDecisions: number): readonly TodaySection[] {
  const extras = { outboxProblems: state.problems.length, queuedRequests: state.queuedLeave.length, ownerDecisions };
  return todaySections(data, extras).filter(({ id }) => SECTIONS[id] && (id !== 'pulse' || pulse));
}

/** The day, section by section. */
export const TodayBody = memo(function TodayBody({ view }: { view: TodayView }) {
  // what lies below the edge of the screen must not hold up the first frame
  const isWhole = useDeferredValue(true, false);
  const isOwner = useTodayEnv() === null && view.data.variant === 'owner';
  const { waiting } = useRqMe(isOwner);
  const sections = sectionsOf(view, isOwner ? waiting.length : 0);
  const forced = sections.some(({ id }) => !QUIET.has(id));
  const face = todayFace(view.state.screen, forced);
  const glance = (
    <Contained where="today.glance" input={view}>
      <GlanceSection view={view} />
    </Contained>
  );
  if (face !== 'sections') {
    return (
      <>
        <Contained where="today.status" input={view}>
          <StatusSection view={view} />
        </Contained>
        <Contained where={`today.${face}`} input={view}>
          {face === 'empty' ? <EmptyToday view={view} /> : <FirstToday view={view} />}
        </Contained>
        {glance}
      </>
    );
  }
  const after = sections.findLastIndex(({ id }) => FIRST.has(id)) + 1;
  return (
    <>
      <Sections view={view} sections={sections.slice(0, after)} />
      {!forced && <CalmSection view={view} />}
      {glance}
      <Sections view={view} sections={sections.slice(after, isWhole ? undefined : after + 1)} />
    </>
  );
});

const Sections = ({ view, sections }: SectionProps & { sections: readonly TodaySection[] }) =>
  sections.map(({ id, size }) => {
    const Section = SECTIONS[id];
    return (
      Section && (
        <Contained key={id} where={`today.${id}`} input={view}>
          <Section view={view} size={size} />
        </Contained>
      )
    );
  });
