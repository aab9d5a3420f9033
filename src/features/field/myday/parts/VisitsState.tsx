/*
 * Gives the texts that go with a list of visits: warnings about gaps in it, and its sums or the
 * reason why there are none. Both components read the same MyVisits object and hand its refresh to
 * the notices that offer a retry. The warnings follow their own flags and not the status.
 */
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';

import { CountStrip } from '../../kit/CountStrip';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Notice, Waiting } from '../../kit/Notice';
import { MY_VISITS_CAP } from '../../reading/walkVisits';
import type { MyVisits } from '../data/useMyVisits';
import { summarize } from '../model/visitEntries';

interface Props {
  ctx: ViewContext;
  visits: MyVisits;
}

/** What the list lacks. It stands next to the export, whose file is named after the whole range. */
export function VisitsWarnings({ ctx, visits }: Props) {
  // The cap notice stands on its own and has no retry. Of the other two only one shows at a time:
  // an incomplete list holds back the notice on lacking details, as both offer the same refresh.
  const { t } = ctx;
  return (
    <>
      {visits.capped && <Notice warn text={t('myVisits.capped', { n: num(ctx, MY_VISITS_CAP) })} />}
      {visits.incomplete && <Notice warn text={t('myVisits.incomplete')} onRetry={visits.refresh} />}
      {visits.lacksDetails && !visits.incomplete && (
        <Notice warn text={t('myVisits.noDetails')} onRetry={visits.refresh} />
      )}
    </>
  );
}

/** The sums of the listed visits, or why there are none. */
export function VisitsSums({ ctx, visits }: Props) {
  const { t } = ctx;
  // Error and loading must be tested before the length, or an empty list would be explained as
  // "none" before the reading has ended.
  if (visits.status === 'error') return <Notice text={t('myVisits.failed')} onRetry={visits.refresh} />;
  if (visits.status === 'loading') return <Waiting />;
  // isEmpty tells a list without visits from one that the filters have emptied.
  if (visits.entries.length === 0)
    return <Notice text={t(visits.isEmpty ? 'myVisits.none' : 'myVisits.noneFiltered')} />;
  const { total, counted, notCounted, doctors, pharmacies, perDay } = summarize(visits.entries);
  return (
    <>
      <CountStrip
        counts={[
          { label: t('myVisits.total'), value: total },
          { label: t('myVisits.counted'), value: counted, color: TONES.green.fg },
          { label: t('myVisits.notCounted'), value: notCounted, color: notCounted > 0 ? TONES.amber.fg : undefined },
        ]}
      />
      <Text variant="caption" style={look.soft}>
        {t('myVisits.split', { doctors, pharmacies, perDay })}
      </Text>
    </>
  );
}
