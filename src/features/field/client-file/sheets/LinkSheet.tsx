import { useState } from 'react';

import { useT } from '@/core/lang/useT';

import { isMaxLinks, type PharmacyCandidate, toggleLink } from '../../clientbook/pharmacyLinks';
import { Err } from '../../kit/captions';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { PharmacySearch } from './PharmacySearch';

interface Props {
  clientId: string;
  visible: boolean;
  onClose: () => void;
}

export function LinkSheet({ clientId, ...sheet }: Props) {
  const t = useT();
  return (
    <Sheet {...sheet} title={t('clientProfile.links.add')} sub={t('clientProfile.links.hint')}>
      <Links clientId={clientId} />
    </Sheet>
  );
}

function Links({ clientId }: Pick<Props, 'clientId'>) {
  const t = useT();
  const write = useFieldWrite('clientProfile.links.failed', (failure) =>
    isMaxLinks(failure) ? t('clientProfile.links.max') : null,
  );
  /** It got no answer, and its row may show it by now: the next press sends it again, and does not take it back. */
  const [doubt, setDoubt] = useState<{ readonly id: string; readonly on: boolean } | null>(null);
  async function toggle({ client_id: id, linked }: PharmacyCandidate): Promise<void> {
    const on = doubt?.id === id ? doubt.on : !linked;
    const end = await write.send(toggleLink(clientId, id, on));
    if (end && end.kind !== 'offline') setDoubt(end.kind === 'unsure' ? { id, on } : null);
  }
  return (
    <>
      <Err text={write.notice} />
      <PharmacySearch
        clientId={clientId}
        role="checkbox"
        isOn={({ linked }) => linked}
        disabled={write.busy}
        onPick={(pharmacy) => void toggle(pharmacy)}
      />
    </>
  );
}
