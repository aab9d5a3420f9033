import { useState } from 'react';

import { useT } from '@/core/lang/useT';

import { flagClient } from '../../clientbook/profileWrites';
import { Err } from '../../kit/captions';
import { failedLine, tell } from '../../kit/failureText';
import { IconRow } from '../../kit/IconRow';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';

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
  const [t, save] = [useT(), useSave()];
  const [sent, setSent] = useState<string | null>(null);

  function flag(reason: string): void {
    if (sent) return;
    save.run(
      () => flagClient({ clientId, reason }),
      () => {
        setSent(reason);
        onClose();
      },
    );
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
          disabled={save.busy}
          onPress={() => flag(reason)}
        />
      ))}
      <Err text={failedLine(t, 'flagClient.errorTitle', save.error)} />
    </Sheet>
  );
}
