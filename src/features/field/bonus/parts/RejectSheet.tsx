import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Err } from '../../kit/captions';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { rejectRequest } from '../data/bonusWrites';
import { bonusRejectReason, stepRefusal } from '../model/bonusWords';

interface Props {
  requestId: string;
  visible: boolean;
  onClose: () => void;
}

export function RejectSheet({ requestId, visible, onClose }: Props) {
  const t = useT();
  const write = useFieldWrite('bonusApp.saveFailed', stepRefusal(t));
  const [text, setText] = useState('');
  async function send(): Promise<void> {
    if ((await write.send(rejectRequest(requestId, bonusRejectReason(text))))?.kind === 'done') onClose();
  }
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={t('bonusApp.rejectTitle')}
      footer={
        <>
          <Err text={write.notice} />
          <GlassCta label={t('bonusApp.reject')} disabled={write.busy} onPress={() => void send()} />
        </>
      }
    >
      <LabelledInput multiline label={t('bonusApp.reason')} value={text} onChangeText={setText} maxLength={500} />
    </Sheet>
  );
}
