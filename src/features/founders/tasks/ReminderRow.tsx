import { useNow } from '@/core/feature/useNow';
import { OnceRead } from '@/ui/sheet/OnceRead';

import { useBoardCopy } from '../copy/useBoardCopy';
import { IconTile } from '../kit/IconTile';
import { Row } from '../kit/Row';
import { type FoundersReminder, reminderSub, reminderTitle } from '../task-sheets/reminder';
import { SmallButton } from './SmallButton';

interface Props {
  rm: FoundersReminder;
  /** Without it the row only tells. */
  onCancel?: () => void;
  busy?: boolean;
  /** How many there are. When one goes, another comes under the finger. */
  among?: number;
}

export function ReminderRow({ rm, onCancel, busy = false, among }: Props) {
  const { t, r, lang } = useBoardCopy();
  return (
    <Row
      lead={<IconTile icon="bell" tone="stone" />}
      title={r(reminderTitle(rm))}
      sub={r(reminderSub(rm, lang, useNow()))}
      end={
        onCancel && (
          <OnceRead of={among}>
            <SmallButton label={t('founders.cancel_reminder')} disabled={busy} onPress={onCancel} />
          </OnceRead>
        )
      }
    />
  );
}
