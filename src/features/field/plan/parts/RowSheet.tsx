import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { useLanguage, useT } from '@/core/lang/useT';

import { Err } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { DayList } from '../../kit/DayList';
import { IconRow } from '../../kit/IconRow';
import { Sheet } from '../../kit/Sheet';
import { useLastShown } from '../../kit/useLastShown';
import { clientPath } from '../../links';
import { deletePlannedVisitLocal } from '../../workday/plannedVisits';
import { changePlan } from '../data/changePlan';
import { movePlanned, type PlannedVisit } from '../data/ownPlan';

interface Props {
  /** Null closes the sheet. */
  row: PlannedVisit | null;
  onClose: () => void;
}

function Actions({ row, onClose }: Props & { row: PlannedVisit }) {
  const t = useT();
  const nav = useNav();
  const [step, setStep] = useState<'choose' | 'move' | 'taken'>('choose');
  function move(day: string): void {
    if (changePlan(() => movePlanned(row, day)) !== false) return onClose();
    setStep('taken');
  }
  const closing = (action: () => void) => () => {
    onClose();
    action();
  };
  if (step !== 'choose') {
    return (
      <>
        <Err text={step === 'taken' && t('plan.dayTaken')} />
        <DayList value={row.planned_date} onPick={move} />
      </>
    );
  }
  return (
    <>
      <IconRow
        icon="person-outline"
        tone="blue"
        title={t('plan.openClient')}
        onPress={closing(() => nav.open(clientPath(row.client_id)))}
      />
      <IconRow icon="calendar-outline" tone="amber" title={t('plan.move')} onPress={() => setStep('move')} />
      <IconRow
        icon="trash-outline"
        tone="red"
        title={t('plan.remove')}
        onPress={closing(() => changePlan(() => deletePlannedVisitLocal(row.id)))}
      />
    </>
  );
}

/** What can be done with a visit that is planned or missed. */
export function RowSheet({ row, onClose }: Props) {
  const t = useT();
  const lang = useLanguage();
  const shown = useLastShown(row);
  return (
    <Sheet
      visible={row !== null}
      onClose={onClose}
      title={isolateText(clientDisplayName(shown?.client ?? {}, lang))}
      sub={dateRange(t, shown?.planned_date)}
    >
      {shown && <Actions key={shown.id} row={shown} onClose={onClose} />}
    </Sheet>
  );
}
