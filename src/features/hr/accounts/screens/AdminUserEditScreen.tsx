import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { haptics } from '@/platform/haptics/haptics';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { codeOf } from '../../kit/tell';
import type { Ways } from '../../kit/useWays';
import type { AdminPage } from '../../links';
import type { RepAccount } from '../data/account';
import { useRep, useRoles, useUpdateRep } from '../data/accounts';
import { useResetRepPassword } from '../data/adminCalls';
import { type AccountForm, changesOf, formOf } from '../model/accountForm';
import { english, notice } from '../model/notice';
import { AccountFields } from '../parts/AccountFields';
import { AdminFrame, AdminScroll, Waiting } from '../parts/AdminFrame';
import { NewPassword } from '../parts/NewPassword';
import { Choice } from '../parts/Say';

const ACTIVE = [
  [true, 'Active'],
  [false, 'Disabled'],
] as const;

const REASONS = new Map([
  ['network', 'No answer came. Look whether it was saved before you try again.'],
  ['not_found', 'Nothing was changed: you may not change this user, or it no longer exists.'],
  ['view_only', 'You are looking at the app as somebody else.'],
]);

function failed(title: string, error: Error): void {
  haptics.play('warning');
  notice(title, REASONS.get(codeOf(error)) ?? `Error: ${codeOf(error)}`);
}

export function AdminUserEditScreen({ id, ways }: { id: string; ways: Ways<AdminPage> }) {
  const read = useRep(id);
  if (read.data) return <Editor account={read.data} ways={ways} />;
  return (
    <AdminFrame title="User" onBack={ways.back}>
      <Waiting read={read} />
    </AdminFrame>
  );
}

function Editor({ account, ways }: { account: RepAccount; ways: Ways<AdminPage> }) {
  const [filled, setFilled] = useState(account);
  const [form, setForm] = useState(() => formOf(account));
  const [answer, setAnswer] = useState<{ readonly temp_password: string | null } | null>(null);
  const roles = useRoles().data ?? [];
  const [update, reset] = [useUpdateRep(), useResetRepPassword()];
  const change = (fields: Partial<AccountForm>) => setForm((now) => ({ ...now, ...fields }));
  if (filled !== account) {
    setFilled(account);
    setForm(formOf(account));
  }

  function save(): void {
    const changes = changesOf(account.id, form);
    if (!changes) return notice('Missing info', 'Full name is required.');
    haptics.play('medium');
    update.mutate(changes, {
      onSuccess() {
        haptics.play('success');
        ways.back();
      },
      onError: (error) => failed('Could not save', error),
    });
  }

  async function askReset(): Promise<void> {
    const choice = await ask({
      title: english('Reset password?'),
      body: english(
        `A new temporary password will be generated for ${account.full_name}. The current password will stop working immediately.`,
      ),
      buttons: [
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
        { key: 'reset', label: 'Reset', style: 'destructive' },
      ],
    });
    if (choice !== 'reset') return;
    reset.mutate(
      { repId: account.id },
      {
        onSuccess(result) {
          setAnswer(result);
          haptics.play('success');
        },
        onError: (error) => failed('Could not reset the password', error),
      },
    );
  }

  function done(): void {
    setAnswer(null);
    ways.back();
  }

  if (answer)
    return (
      <NewPassword
        occasion="reset"
        person={account}
        phone={account.phone}
        password={answer.temp_password}
        onDone={done}
      />
    );
  return (
    <AdminFrame title={`@${account.username}`} onBack={ways.back}>
      <AdminScroll>
        <AccountFields
          form={form}
          change={change}
          roles={roles.map(({ id, name }) => [id, name] as const)}
          own={account.id}
        />
        <Choice
          label="Account"
          choices={ACTIVE}
          isOn={(value) => value === form.is_active}
          onPress={(value) => change({ is_active: value })}
        />
        <GlassCta label="Save" disabled={update.isPending} onPress={save} />
        <GlassCta dark label="Reset password" disabled={reset.isPending} onPress={() => void askReset()} />
      </AdminScroll>
    </AdminFrame>
  );
}
