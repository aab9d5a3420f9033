import { useState } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';

import { reasonKey } from '../data/failure';
import { poWrites } from '../data/poWrites';
import { Alert } from '../kit/Alert';
import { ErrorText } from '../kit/ErrorText';
import { PoFrame } from '../kit/PoFrame';
import { PoText } from '../kit/PoText';
import { usePoWrite } from '../kit/usePoWrite';
import { cleanCode, isCompleteCode } from './typedFields';

/** Where it stands in for a page of the area, the link makes it give way to that page, and nothing goes back. */
export function ConnectScreen() {
  const t = useT();
  const { busy, notice, refuse, send } = usePoWrite((_, failure) => t(reasonKey(failure)));
  const leave = useLeaveAfter(900);
  const [code, setCode] = useState('');
  const [isConnected, setIsConnected] = useState(false);
  async function submit(): Promise<void> {
    const end = await send(poWrites.link(code));
    if (!end || !('answer' in end)) return;
    refuse(null);
    setIsConnected(true);
    leave();
  }
  return (
    <PoFrame title={t('po.connect_title')}>
      <PoText ink="secondary">{t('po.connect_explain')}</PoText>
      <Field
        figure
        label={t('po.code_label')}
        value={code}
        onChangeText={(text) => setCode(cleanCode(text))}
        editable={!busy && !isConnected}
        inputMode="numeric"
        autoComplete="one-time-code"
        autoCorrect={false}
      />
      <ErrorText text={notice} />
      {isConnected && <Alert tone="green" icon="check" text={t('po.connected')} />}
      <PulseCta
        label={t(busy ? 'po.connecting' : 'po.connect_btn')}
        busy={busy}
        disabled={isConnected || !isCompleteCode(code)}
        onPress={() => void submit()}
      />
    </PoFrame>
  );
}
