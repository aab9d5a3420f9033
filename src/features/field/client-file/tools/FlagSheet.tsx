import { useState } from 'react';

import { useT } from '@/core/lang/useT';

import { flagClient } from '../../clientbook/profileWrites';
import { Err } from '../../kit/captions';
import { tell } from '../../kit/failureText';
import { IconRow } from '../../kit/IconRow';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';

const REASONS = [
  ['closed', 'lock-closed-outline'],
  ['moved', 'navigate-outline'],
  ['wrong_location', 'location-outline'],
  ['duplicate', 'copy-outline'],
  ['refuses_visits', 'remove-circle-outline'],
] as const;

interface Props {
  clientId: string;
  visible: boolean;
  onClose: () => void;
}

export function FlagSheet({ clientId, visible, onClose }: Props) {
  const t = useT();
  const write = useFieldWrite('flagClient.errorTitle');
  const [sent, setSent] = useState<string | null>(null);

  async function flag(reason: string): Promise<void> {
    if (sent) return;
    const end = await write.send(flagClient({ clientId, reason }));
    if (end?.kind !== 'done') return;
    setSent(reason);
    onClose();
  }
  function thank(): void {
    if (sent) tell(t('flagClient.successTitle'), t(sent === 'closed' ? 'clientClosed.sent' : 'flagClient.successBody'));
    setSent(null);
  }
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      onClosed={thank}
      title={t('flagClient.title')}
      sub={t('flagClient.hint')}
    >
      {REASONS.map(([reason, icon]) => (
        <IconRow
          key={reason}
          icon={icon}
          tone="red"
          title={t(`flagClient.reasons.${reason}`)}
          disabled={write.busy}
          onPress={() => void flag(reason)}
        />
      ))}
      <Err text={write.notice} />
    </Sheet>
  );
}
