import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { useNearbyClients } from '../../clientbook/nearbyClients';
import { clientAreaText } from '../../clientbook/placeNames';
import { CheckRow } from '../../kit/CheckRow';
import { clientDisplayName, clientTypeLabel } from '../../kit/clientWords';
import { SearchList } from '../../kit/SearchList';
import { Sheet } from '../../kit/Sheet';
import { TypeIcon } from '../../kit/TypeIcon';
import { addPlannedVisitsLocal } from '../../workday/plannedVisits';
import { changePlan } from '../data/changePlan';
import { type PlanClient, planClientOf } from '../data/ownPlan';

const MOST_ROWS = 40;

interface Props {
  day: string;
  visible: boolean;
  onClose: () => void;
  /** The ids of the clients that the day has already. */
  planned: readonly string[];
}

interface ListProps extends Pick<Props, 'planned'> {
  chosen: readonly PlanClient[];
  onChange: (chosen: readonly PlanClient[]) => void;
}

/** From the phone's own list, so that it works without a network. */
function OwnClients({ planned, chosen, onChange }: ListProps) {
  const t = useT();
  const lang = useLanguage();
  const [text, setText] = useState('');
  const query = useNearbyClients({ search: useDebouncedValue(text.trim()), limit: MOST_ROWS });
  const rows = (query.data ?? []).slice(0, MOST_ROWS).map((client) => {
    const [isChosen, isPlanned] = [chosen.some(({ id }) => id === client.id), planned.includes(client.id)];
    return (
      <CheckRow
        key={client.id}
        title={isolateText(clientDisplayName(client, lang))}
        sub={
          isPlanned
            ? t('plan.alreadyPlanned')
            : joined(clientTypeLabel(client.client_type, t), clientAreaText(client, lang))
        }
        selected={isChosen || isPlanned}
        disabled={isPlanned}
        end={<TypeIcon type={client.client_type} />}
        onPress={() =>
          onChange(
            isChosen ? chosen.filter(({ id }) => id !== client.id) : [...chosen, planClientOf(client.id, client)],
          )
        }
      />
    );
  });
  return (
    <SearchList
      label={t('plan.search')}
      text={text}
      onText={setText}
      query={query}
      failed={t('fieldRead.failed')}
      none={t('plan.noClients')}
      rows={rows}
    />
  );
}

export function ClientPickerModal({ day, visible, onClose, planned }: Props) {
  const t = useT();
  const [chosen, setChosen] = useState<readonly PlanClient[]>([]);
  function add(): void {
    onClose();
    changePlan(() => addPlannedVisitsLocal(chosen.map((client) => ({ client, date: day, source: 'manual' }))));
  }
  const footer = (
    <GlassCta label={t('plan.addChosen', { n: chosen.length })} disabled={chosen.length === 0} onPress={add} />
  );
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      onClosed={() => setChosen([])}
      title={t('plan.addClients')}
      sub={dateRange(t, day)}
      footer={footer}
    >
      <OwnClients planned={planned} chosen={chosen} onChange={setChosen} />
    </Sheet>
  );
}
