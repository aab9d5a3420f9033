import { useState } from 'react';

import { lookUp } from '@/core/feature/lookUp';
import { isolateText } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { useLanguage, useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Hint } from '../../kit/captions';
import { CheckRow } from '../../kit/CheckRow';
import { clientDisplayName } from '../../kit/clientWords';
import { Sheet } from '../../kit/Sheet';
import { Tag } from '../../kit/Tag';
import { TextLink } from '../../kit/TextLink';
import { useLastShown } from '../../kit/useLastShown';
import { addPlannedVisitsLocal } from '../../workday/plannedVisits';
import { changePlan } from '../data/changePlan';
import { planClientOf } from '../data/ownPlan';
import type { PlanSuggestion } from '../data/suggestions';
import { REASON_TAGS, suggestionKey } from '../model/planRows';

interface Props {
  /** Null closes the sheet. */
  suggestions: readonly PlanSuggestion[] | null;
  onChange: (rest: readonly PlanSuggestion[] | null) => void;
}

export function SuggestionSheet({ suggestions, onChange }: Props) {
  const t = useT();
  const lang = useLanguage();
  const shown = useLastShown(suggestions) ?? [];
  const [keys, setKeys] = useState<readonly string[]>([]);
  const isChosen = (each: PlanSuggestion) => keys.includes(suggestionKey(each));
  const clientOf = ({ client_id: id, client_name: name, arabic_name }: PlanSuggestion) =>
    planClientOf(id, { name, arabic_name, client_type: 'other' });

  function accept(): void {
    const items = shown
      .filter(isChosen)
      .map((each) => ({ client: clientOf(each), date: each.suggested_date, source: 'suggested' }));
    const isAdded = changePlan(() => addPlannedVisitsLocal(items)) !== null;
    const rest = shown.filter((each) => !isChosen(each));
    onChange(isAdded && rest.length > 0 ? rest : null);
    setKeys([]);
  }
  const footer = (
    <GlassCta label={t('plan.addChosen', { n: keys.length })} disabled={keys.length === 0} onPress={accept} />
  );
  return (
    <Sheet
      visible={suggestions !== null}
      onClose={() => onChange(null)}
      onClosed={() => setKeys([])}
      title={t('plan.suggestions')}
      footer={footer}
    >
      {shown.length === 0 ? (
        <Hint text={t('plan.noSuggestions')} />
      ) : (
        <TextLink label={t('plan.chooseAll')} onPress={() => setKeys(shown.map(suggestionKey))} />
      )}
      {shown.map((each) => {
        const [key, reason] = [suggestionKey(each), lookUp(REASON_TAGS, each.reason)];
        return (
          <CheckRow
            key={key}
            title={isolateText(clientDisplayName(clientOf(each), lang))}
            sub={dateRange(t, each.suggested_date)}
            selected={isChosen(each)}
            end={reason && <Tag tone={reason[0]} label={t(reason[1])} />}
            says={reason && t(reason[1])}
            onPress={() => setKeys(isChosen(each) ? keys.filter((other) => other !== key) : [...keys, key])}
          />
        );
      })}
    </Sheet>
  );
}
