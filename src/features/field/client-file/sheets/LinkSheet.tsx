import { useT } from '@/core/lang/useT';

import { isMaxLinks, useToggleLink } from '../../clientbook/pharmacyLinks';
import { Err } from '../../kit/captions';
import { failedLine } from '../../kit/failureText';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';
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
  const [t, save, toggle] = [useT(), useSave(), useToggleLink(clientId)];
  return (
    <>
      <Err
        text={
          isMaxLinks(save.error)
            ? t('clientProfile.links.max')
            : failedLine(t, 'clientProfile.links.failed', save.error)
        }
      />
      <PharmacySearch
        clientId={clientId}
        role="checkbox"
        isOn={({ linked }) => linked}
        disabled={save.busy}
        onPick={({ client_id: pharmacyId, linked }) => save.run(() => toggle.mutateAsync({ pharmacyId, on: !linked }))}
      />
    </>
  );
}
