import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';

import { Hint, Label } from '../../kit/captions';
import { IconRow } from '../../kit/IconRow';
import type { NamedClient } from '../model/profileDraft';
import { PharmacySearch } from './PharmacySearch';

interface Props {
  clientId: string;
  value: NamedClient | null;
  onChange: (pharmacy: NamedClient) => void;
}

export function NearestPharmacyPicker({ clientId, value, onChange }: Props) {
  const t = useT();
  const [isSearching, setSearching] = useState(value === null);
  function pick({ client_id, name }: NamedClient): void {
    haptics.play('selection');
    onChange({ client_id, name });
    setSearching(false);
  }
  return (
    <>
      <Label text={t('clientProfile.attr.nearest_pharmacy')} />
      {value && !isSearching ? (
        <IconRow
          icon="medkit-outline"
          tone="green"
          title={isolateText(value.name)}
          figure={t('clientProfile.editSheet.nearestChange')}
          onPress={() => setSearching(true)}
        />
      ) : (
        <>
          <Hint text={t('clientProfile.editSheet.nearestHint')} />
          <PharmacySearch
            clientId={clientId}
            role="radio"
            isOn={({ client_id }) => client_id === value?.client_id}
            onPick={pick}
          />
        </>
      )}
    </>
  );
}
