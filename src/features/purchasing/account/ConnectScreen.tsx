import { useState } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';

import { poReason, reasonKey } from '../data/failure';
import { refreshPoHome } from '../data/homeSync';
import { poApi } from '../data/poApi';
import { poSession } from '../data/session';
import { Alert } from '../kit/Alert';
import { ErrorText } from '../kit/ErrorText';
import { PoFrame } from '../kit/PoFrame';
import { PoText } from '../kit/PoText';
import { usePoSend } from '../kit/usePoSend';
import { cleanCode, isCompleteCode } from './typedFields';

async function link(code: string): Promise<void> {
  const session = poSession();
  try {
    const home = await poApi.link(code);
    if (!home) throw new Error('the link gave no home');
    session.rememberHome(home);
    if (session.isCurrent()) void refreshPoHome(true);
  } catch (error) {
    // an earlier try went through and its answer was lost
    if (poReason(error) === 'already_linked' && session.isCurrent()) void refreshPoHome(true);
    throw error;
  }
}

/** Where it stands in for a page of the area, the link makes it give way to that page, and nothing goes back. */
export function ConnectScreen() {
  const t = useT();
  const { busy, error, send } = usePoSend((_, failure) => t(reasonKey(failure)));
  const leave = useLeaveAfter(900);
  const [code, setCode] = useState('');
  const [isConnected, setIsConnected] = useState(false);
  async function submit(): Promise<void> {
    if (!(await send(() => link(code)))) return;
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
      <ErrorText text={error} />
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
