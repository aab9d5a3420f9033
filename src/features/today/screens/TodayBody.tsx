import { memo, useDeferredValue } from 'react';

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

function sectionsOf({ data, state, pulse }: TodayView): readonly TodaySection[] {
  const extras = { outboxProblems: state.problems.length, queuedRequests: state.queuedLeave.length };
  return todaySections(data, extras).filter(({ id }) => SECTIONS[id] && (id !== 'pulse' || pulse));
}

/** The day, section by section. */
export const TodayBody = memo(function TodayBody({ view }: { view: TodayView }) {
  // what lies below the edge of the screen must not hold up the first frame
  const isWhole = useDeferredValue(true, false);
  const sections = sectionsOf(view);
  const forced = sections.some(({ id }) => !QUIET.has(id));
  const face = todayFace(view.state.screen, forced);
  if (face !== 'sections') {
    return (
      <>
        <StatusSection view={view} />
        {face === 'empty' ? <EmptyToday view={view} /> : <FirstToday view={view} />}
        <GlanceSection view={view} />
      </>
    );
  }
  const after = sections.findLastIndex(({ id }) => FIRST.has(id)) + 1;
  return (
    <>
      <Sections view={view} sections={sections.slice(0, after)} />
      {!forced && <CalmSection view={view} />}
      <GlanceSection view={view} />
      <Sections view={view} sections={sections.slice(after, isWhole ? undefined : after + 1)} />
    </>
  );
});

const Sections = ({ view, sections }: SectionProps & { sections: readonly TodaySection[] }) =>
  sections.map(({ id, size }) => {
    const Section = SECTIONS[id];
    return Section && <Section key={id} view={view} size={size} />;
  });
