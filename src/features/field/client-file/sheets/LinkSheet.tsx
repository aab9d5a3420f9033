import { useT } from '@/core/lang/useT';

import { isMaxLinks, toggleLink } from '../../clientbook/pharmacyLinks';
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
  return (
    <>
      <Err text={write.notice} />
      <PharmacySearch
        clientId={clientId}
        role="checkbox"
        isOn={({ linked }) => linked}
        disabled={write.busy}
        onPick={({ client_id: pharmacyId, linked }) => void write.send(toggleLink(clientId, pharmacyId, !linked))}
      />
    </>
  );
}
