import { useState } from 'react';

import { recordOf, textOf } from '@/core/feature/parse';
import { useWrite } from '@/core/feature/useWrite';
import { haptics } from '@/platform/haptics/haptics';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import type { Ways } from '../../kit/useWays';
import type { AdminPage } from '../../links';
import { useRoles } from '../data/accounts';
import { accountWrites, passwordOf } from '../data/accountWrites';
import { BLANK, hasBlank, requestOf } from '../model/accountForm';
import { notice as tell } from '../model/notice';
import { createRefusal } from '../model/refusals';
import { AccountFields } from '../parts/AccountFields';
import { AdminFrame, AdminScroll } from '../parts/AdminFrame';
import { NewPassword } from '../parts/NewPassword';
import { Input } from '../parts/Say';

export function AdminNewUserScreen({ ways }: { ways: Ways<AdminPage> }) {
  const [form, setForm] = useState(BLANK);
  const [answer, setAnswer] = useState<unknown>(null);
  const roles = useRoles().data ?? [];
  const { busy, notice, send } = useWrite({ refusal: createRefusal });
  const isSplit = hasBlank(form);

  async function create(): Promise<void> {
    if (isSplit) return haptics.play('warning');
    const wanted = requestOf(form);
    if (!wanted) return tell('Missing info', 'Username and full name are required.');
    haptics.play('medium');
    const end = await send(accountWrites.create(wanted));
    const isThere = end?.kind === 'done' || (end?.kind === 'earlier' && end.isSame);
    if (end) haptics.play(isThere ? 'success' : 'warning');
    if (isThere) setAnswer(end.answer);
  }

  if (answer !== null) {
    const { full_name: name, username } = recordOf(recordOf(answer)['rep']);
    return (
      <NewPassword
        occasion="created"
        person={{ full_name: textOf(name) ?? form.full_name, username: textOf(username) ?? form.username }}
        phone={form.phone}
        password={passwordOf(answer)}
        onDone={ways.back}
      />
    );
  }
  return (
    <AdminFrame title="New user" onBack={ways.back}>
      <AdminScroll>
        <StillWhileSending style={{ gap: 14 }}>
          <Input
            label="Username"
            autoCapitalize="none"
            autoCorrect={false}
            value={form.username}
            onChange={(username) => setForm({ ...form, username })}
          />
          {isSplit && <ErrorLine text="A username has no spaces. Use a dot instead, such as sara.hassan." />}
          <AccountFields
            form={form}
            change={(fields) => setForm((now) => ({ ...now, ...fields }))}
            roles={roles.map(({ code, name }) => [code, name] as const)}
          />
        </StillWhileSending>
        {notice && <ErrorLine text={notice} />}
        <GlassCta label="Create user" disabled={busy} onPress={() => void create()} />
      </AdminScroll>
    </AdminFrame>
  );
}
