import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { type PharmacyCandidate, usePharmacyCandidates } from '../../clientbook/pharmacyLinks';
import { awayText } from '../../kit/clientWords';
import { IconRow } from '../../kit/IconRow';
import { SearchList } from '../../kit/SearchList';

const MOST_SHOWN = 8;
const DEBOUNCE_MS = 350;

interface Props {
  clientId: string;
  role: 'radio' | 'checkbox';
  isOn: (pharmacy: PharmacyCandidate) => boolean;
  disabled?: boolean;
  onPick: (pharmacy: PharmacyCandidate) => void;
}

/** The pharmacies near a client, until a name is typed. */
export function PharmacySearch({ clientId, role, isOn, disabled, onPick }: Props) {
  const t = useT();
  const [text, setText] = useState('');
  const asked = useDebouncedValue(text, DEBOUNCE_MS);
  const query = usePharmacyCandidates(clientId, asked, true);
  return (
    <SearchList
      label={t('clientProfile.editSheet.nearestSearch')}
      text={text}
      onText={setText}
      query={query}
      failed={t('clientProfile.editSheet.nearestOffline')}
      none={asked.trim() ? t('clientProfile.editSheet.nearestNone') : null}
      rows={(query.data ?? []).slice(0, MOST_SHOWN).map((pharmacy) => (
        <IconRow
          key={pharmacy.client_id}
          role={role}
          selected={isOn(pharmacy)}
          disabled={disabled}
          icon={isOn(pharmacy) ? 'checkmark-circle' : 'medkit-outline'}
          tone={isOn(pharmacy) ? 'green' : 'gray'}
          title={isolateText(pharmacy.name)}
          sub={joined(pharmacy.area && isolateText(pharmacy.area), awayText(t, pharmacy.distance_m))}
          onPress={() => onPick(pharmacy)}
        />
      ))}
    />
  );
}
