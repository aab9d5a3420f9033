import { memo, useDeferredValue } from 'react';

import { firstPayslipVM } from '../model/payrollVM';
import { type TodaySection, todaySections } from '../model/sections';
import { CalmCard } from '../parts/CalmCard';
import { SealedPayroll } from '../parts/SealedPayroll';
import { GlanceSection } from '../sections/GlanceSection';
import { NewsSection } from '../sections/NewsSection';
import { SectionFrame } from '../sections/SectionFrame';
import type { SectionProps, TodayView } from '../sections/sectionProps';
import { SECTIONS } from '../sections/sectionTable';
import { StatusSection } from '../sections/StatusSection';

/** These come first, and then the day in figures. */
const FIRST: ReadonlySet<string> = new Set(['status', 'outbox', 'owner_sign', 'pulse']);
/** A page of nothing else says that nothing is waiting. */
const QUIET: ReadonlySet<string> = new Set(['status', 'news']);

function sectionsOf({ data, state, pulse }: TodayView): readonly TodaySection[] {
  const extras = { outboxProblems: state.problems.length, queuedRequests: state.queuedLeave.length };
  return todaySections(data, extras).filter(({ id }) => SECTIONS[id] && (id !== 'pulse' || pulse));
}

/** The day, section by section. */
export const TodayBody = memo(function TodayBody({ view }: { view: TodayView }) {
  // what lies below the edge of the screen must not hold up the first frame
  const isWhole = useDeferredValue(true, false);
  const sections = sectionsOf(view);
  if (sections.every(({ id }) => QUIET.has(id))) return <CalmDay view={view} />;
  const after = sections.findLastIndex(({ id }) => FIRST.has(id)) + 1;
  return (
    <>
      <Sections view={view} sections={sections.slice(0, after)} />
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

/** Nothing is waiting, or it is the employee's first day. */
function CalmDay({ view }: SectionProps) {
  const { ctx, state } = view;
  const { t } = ctx;
  const day = state.screen === 'first_today' ? 'first_day' : 'calm';
  const payroll = firstPayslipVM(ctx);
  return (
    <>
      <StatusSection view={view} />
      <SectionFrame>
        <CalmCard title={t(`today.${day}_title`)} body={t(`today.${day}_body`)} />
      </SectionFrame>
      <GlanceSection view={view} />
      {state.screen === 'empty' && (
        <SectionFrame title={payroll.header}>
          <SealedPayroll vm={payroll} />
        </SectionFrame>
      )}
      <NewsSection view={view} />
    </>
  );
}
