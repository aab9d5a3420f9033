import { useState } from 'react';

import { haptics } from '@/platform/haptics/haptics';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import type { Ways } from '../../kit/useWays';
import type { AdminPage } from '../../links';
import { useRoles } from '../data/accounts';
import { type createRep, useCreateRep } from '../data/adminCalls';
import { BLANK, requestOf } from '../model/accountForm';
import { handleErrorMessage } from '../model/createError';
import { notice } from '../model/notice';
import { AccountFields } from '../parts/AccountFields';
import { AdminFrame, AdminScroll } from '../parts/AdminFrame';
import { NewPassword } from '../parts/NewPassword';
import { Input } from '../parts/Say';

export function AdminNewUserScreen({ ways }: { ways: Ways<AdminPage> }) {
  const [form, setForm] = useState(BLANK);
  const [answer, setAnswer] = useState<Awaited<ReturnType<typeof createRep>> | null>(null);
  const roles = useRoles().data ?? [];
  const { mutate, isPending: busy } = useCreateRep();

  function create(): void {
    const wanted = requestOf(form);
    if (!wanted) return notice('Missing info', 'Username and full name are required.');
    haptics.play('medium');
    mutate(wanted, {
      onSuccess(result) {
        setAnswer(result);
        haptics.play('success');
      },
      onError(error) {
        haptics.play('warning');
        notice('Could not create user', handleErrorMessage(error));
      },
    });
  }

  if (answer)
    return (
      <NewPassword
        occasion="created"
        person={answer.rep}
        phone={form.phone}
        password={answer.temp_password}
        onDone={ways.back}
      />
    );
  return (
    <AdminFrame title="New user" onBack={ways.back}>
      <AdminScroll>
        <Input
          label="Username"
          autoCapitalize="none"
          autoCorrect={false}
          value={form.username}
          onChange={(username) => setForm({ ...form, username })}
        />
        <AccountFields
          form={form}
          change={(fields) => setForm((now) => ({ ...now, ...fields }))}
          roles={roles.map(({ code, name }) => [code, name] as const)}
        />
        <GlassCta label="Create user" disabled={busy} onPress={create} />
      </AdminScroll>
    </AdminFrame>
  );
}
