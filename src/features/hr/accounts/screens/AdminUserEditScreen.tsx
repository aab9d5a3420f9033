import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useWrite } from '@/core/feature/useWrite';
import { haptics } from '@/platform/haptics/haptics';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import type { Ways } from '../../kit/useWays';
import type { AdminPage } from '../../links';
import type { RepAccount } from '../data/account';
import { useRep, useRoles } from '../data/accounts';
import { accountWrites, passwordOf } from '../data/accountWrites';
import { type AccountForm, changesOf, formOf, renewed } from '../model/accountForm';
import { english, notice as tell } from '../model/notice';
import { changeRefusal } from '../model/refusals';
import { AccountFields } from '../parts/AccountFields';
import { AdminFrame, AdminScroll, Waiting } from '../parts/AdminFrame';
import { NewPassword } from '../parts/NewPassword';
import { Choice } from '../parts/Say';

const ACTIVE = [
  [true, 'Active'],
  [false, 'Disabled'],
] as const;

export function AdminUserEditScreen({ id, ways }: { id: string; ways: Ways<AdminPage> }) {
  const read = useRep(id);
  if (read.data) return <Editor key={id} account={read.data} ways={ways} />;
  return (
    <AdminFrame title="User" onBack={ways.back}>
      <Waiting read={read} />
    </AdminFrame>
  );
}

function Editor({ account, ways }: { account: RepAccount; ways: Ways<AdminPage> }) {
  const [filled, setFilled] = useState(account);
  const [form, setForm] = useState(() => formOf(account));
  const [answer, setAnswer] = useState<unknown>(null);
  const roles = useRoles().data ?? [];
  const { busy, notice, send } = useWrite({ refusal: changeRefusal });
  const change = (fields: Partial<AccountForm>) => setForm((now) => ({ ...now, ...fields }));
  if (filled !== account) {
    setFilled(account);
    setForm(renewed(form, filled, account));
  }

  /** Null when it did not go through. */
  async function answerTo(write: OnlineWrite): Promise<unknown> {
    const end = await send(write);
    if (end) haptics.play(end.kind === 'done' ? 'success' : 'warning');
    return end?.kind === 'done' ? end.answer : null;
  }

  async function save(): Promise<void> {
    const changes = changesOf(account.id, form);
    if (!changes) return tell('Missing info', 'Full name is required.');
    haptics.play('medium');
    if ((await answerTo(accountWrites.update(changes))) !== null) ways.back();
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
    if (choice === 'reset') setAnswer(await answerTo(accountWrites.resetPassword(account.id)));
  }

  function done(): void {
    setAnswer(null);
    ways.back();
  }

  if (answer !== null)
    return (
      <NewPassword
        occasion="reset"
        person={account}
        phone={account.phone}
        password={passwordOf(answer)}
        onDone={done}
      />
    );
  return (
    <AdminFrame title={`@${account.username}`} onBack={ways.back}>
      <AdminScroll>
        <StillWhileSending style={{ gap: 14 }}>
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
        </StillWhileSending>
        {notice && <ErrorLine text={notice} />}
        <GlassCta label="Save" disabled={busy} onPress={() => void save()} />
        <GlassCta dark label="Reset password" disabled={busy} onPress={() => void askReset()} />
      </AdminScroll>
    </AdminFrame>
  );
}
