import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Err } from '../../kit/captions';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';
import { useRejectBonus } from '../data/bonusWrites';
import { bonusFailure, bonusRejectReason } from '../model/bonusWords';

interface Props {
  requestId: string;
  visible: boolean;
  onClose: () => void;
}

export function RejectSheet({ requestId, visible, onClose }: Props) {
  const [t, save, { mutateAsync: reject }] = [useT(), useSave(), useRejectBonus()];
  const [text, setText] = useState('');
  const send = () => save.run(() => reject({ requestId, reason: bonusRejectReason(text) }), onClose);
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={t('bonusApp.rejectTitle')}
      footer={
        <>
          <Err text={save.error !== null && `${t('bonusApp.saveFailed')}: ${bonusFailure(t, save.error)}`} />
          <GlassCta label={t('bonusApp.reject')} disabled={save.busy} onPress={send} />
        </>
      }
    >
      <LabelledInput multiline label={t('bonusApp.reason')} value={text} onChangeText={setText} maxLength={500} />
    </Sheet>
  );
}
