import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';
import { Switch } from '@/ui/form/Switch';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';

import type { PoNotifySettings } from '../data/account';
import { poApi } from '../data/poApi';
import { poWrites } from '../data/poWrites';
import { usePoSession } from '../data/session';
import { usePoRead } from '../data/usePoRead';
import { Alert } from '../kit/Alert';
import { ErrorText } from '../kit/ErrorText';
import { box } from '../kit/look';
import { PoFrame } from '../kit/PoFrame';
import { Meta, PoText } from '../kit/PoText';
import { QuietLine, Section } from '../kit/Section';
import { usePoWrite } from '../kit/usePoWrite';
import { cleanChatId, notifyToggleError } from './typedFields';

const NOTIFY_KEY = 'po-notify';
const PLAIN = { figure: true, autoCapitalize: 'none', autoCorrect: false } as const;

const Row = ({
  title,
  hint,
  on,
  onChange,
}: {
  title: string;
  hint: string;
  on: boolean;
  onChange: (on: boolean) => void;
}) => (
  <PressRow
    accessibilityRole="switch"
    accessibilityLabel={joinA11y(title, hint)}
    selected={on}
    onPress={() => onChange(!on)}
    style={styles.row}
  >
    <View style={box.grow}>
      <PoText weight="semibold">{title}</PoText>
      <Meta>{hint}</Meta>
    </View>
    <Switch on={on} />
  </PressRow>
);

function Form({ saved }: { saved: PoNotifySettings }) {
  const t = useT();
  const { memo } = usePoSession();
  const { busy, notice, send } = usePoWrite();
  // only what was touched: the rest follows what is saved
  const [touched, setTouched] = useState<Partial<PoNotifySettings>>({});
  const [wasSent, setWasSent] = useState(false);
  function set(change: Partial<PoNotifySettings>): void {
    setTouched({ ...touched, ...change });
    setWasSent(false);
  }
  const { app_linked, ...form } = { ...saved, ...touched };
  const [chatId, address] = [form.telegram_chat_id ?? '', form.notify_email_address ?? ''];
  const body = { ...form, telegram_chat_id: chatId || null, notify_email_address: address.trim() || null };
  const chatProblem = form.notify_telegram && notifyToggleError('telegram', chatId);
  const mailProblem = form.notify_email && notifyToggleError('email', address);
  const isChanged = Object.entries(body).some(([name, value]) => value !== saved[name as keyof typeof body]);

  async function save(): Promise<void> {
    const end = await send(poWrites.saveNotifySettings(body));
    if (end?.kind === 'done') memo.patch<PoNotifySettings>(NOTIFY_KEY, (before) => ({ ...before, ...body }));
    // without an answer, the settings tell once they are read again
    setWasSent(end?.kind === 'done' || end?.kind === 'unsure');
  }

  return (
    <>
      <PoText ink="secondary">{t('po.nf_body')}</PoText>
      <Section>
        <Row
          title={t('po.nf_app')}
          hint={t(app_linked ? 'po.nf_app_hint' : 'po.nf_app_unlinked')}
          on={form.notify_app}
          onChange={(notify_app) => set({ notify_app })}
        />
        <Row
          title={t('po.nf_telegram')}
          hint={t('po.nf_telegram_hint')}
          on={form.notify_telegram}
          onChange={(notify_telegram) => set({ notify_telegram })}
        />
        {form.notify_telegram && (
          <Field
            {...PLAIN}
            label={t('po.nf_telegram_id')}
            inputMode="numeric"
            value={chatId}
            invalid={Boolean(chatProblem && chatId)}
            onChangeText={(text) => set({ telegram_chat_id: cleanChatId(text) })}
          />
        )}
        <Row
          title={t('po.nf_email')}
          hint={t('po.nf_email_hint')}
          on={form.notify_email}
          onChange={(notify_email) => set({ notify_email })}
        />
        {form.notify_email && (
          <Field
            {...PLAIN}
            label={t('po.nf_email_address')}
            inputMode="email"
            value={address}
            invalid={Boolean(mailProblem && address)}
            onChangeText={(notify_email_address) => set({ notify_email_address })}
          />
        )}
      </Section>
      {chatProblem && <Alert tone="amber" text={t(chatProblem)} />}
      {mailProblem && <Alert tone="amber" text={t(mailProblem)} />}
      <ErrorText text={isChanged ? notice : null} />
      {wasSent && !isChanged && <Alert tone="green" icon="check" text={t('po.nf_saved')} />}
      <PulseCta
        label={t('po.nf_save')}
        busy={busy}
        disabled={!isChanged || Boolean(chatProblem || mailProblem)}
        onPress={() => void save()}
      />
    </>
  );
}

export function NotifyScreen() {
  const t = useT();
  const read = usePoRead(poApi.notifySettings, NOTIFY_KEY);
  return (
    <PoFrame title={t('po.nf_title')} read={read}>
      {read.data ? <Form saved={read.data} /> : <QuietLine text={t('po.couldnt_load')} />}
    </PoFrame>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 52 } });
