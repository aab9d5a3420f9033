/*
 * Turns a headline's copy into words for the Headline part and adds up to two notes below it. One
 * warns that the current month has only begun and offers last month instead; the other says that
 * the comparison asked for is not available.
 */
import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

import { useBoardCopy } from '../../copy/useBoardCopy';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { Headline } from '../parts/Headline';
import { NoteAction } from '../parts/NoteAction';
import type { HeadlineVM } from './headline';
import { earlyMonth, earlyMonthCopy } from './periods';
import type { ReportState } from './useReportState';

interface Props {
  headline: HeadlineVM;
  report: ReportEnvelope;
  /**
   * The type of the answer does not matter here: only the period, its setter and the compare
   * choice are used.
   */
  state: ReportState<unknown>;
}

/** A report's headline in words, and what has to be known before it is believed. */
export function ReportHeadline({ headline, report, state }: Props) {
  const { t, r, lang } = useBoardCopy();
  // For `this_month`, 7 May gives a note with 7 days and 8 May gives none. Its action sets
  // `last_month`, which makes the note go away.
  const early = earlyMonth(state.period, baghdadDay(clock.now()));
  return (
    <Headline
      label={r(headline.label)}
      value={r(headline.value)}
      full={headline.full}
      delta={headline.delta}
      vs={r(headline.vs)}
      sub={r(headline.sub)}
      trend={headline.trend}
      tiles={headline.tiles.map((tile) => ({
        ...tile,
        label: r(tile.label),
        value: r(tile.value),
        sub: r(tile.sub),
      }))}
      note={
        <>
          {early && (
            <NoteAction
              text={r(earlyMonthCopy(early, lang))}
              action={t('founders.period_last_month')}
              onPress={() => state.setPeriod({ rule: 'last_month' })}
            />
          )}
          {state.compare && report.compare_unavailable && <NoteAction text={t('founders.compare_unavailable')} />}
        </>
      }
    />
  );
}
