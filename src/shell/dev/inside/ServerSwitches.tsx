import { useState } from 'react';

import { servers } from '@/core/net/servers';
import { useAuthStore } from '@/core/session/sessionStore';
import { Note } from '@/ui/status/Note';

import { useSay } from '../kit/useSay';
import { SwitchRows } from './SwitchRows';
import { syncAll } from './syncAll';

/** Only the stand-in of development has these switches. */
async function control(name: string, options: object = {}): Promise<string> {
  const answer = await fetch(`${servers.appApi}/__control/${name}`, { method: 'POST', body: JSON.stringify(options) });
  return `${name}: ${answer.status}`;
}

/** What the servers can do to the phone. */
export function ServerSwitches() {
  const say = useSay();
  const employee = useAuthStore(({ user }) => user?.id);
  const [said, setSaid] = useState<string | null>(null);

  const ask = (name: string, options?: object) => () =>
    void control(name, options).then(setSaid, (error: unknown) => setSaid(String(error)));
  /** The phone hears of it with its next request. */
  const askAndSync = (name: string, options?: object) => () =>
    void control(name, options)
      .then((text) => {
        setSaid(text);
        return syncAll();
      })
      .catch((error: unknown) => setSaid(String(error)));

  const switches = {
    slow: {
      icon: 'clock',
      tone: 'amber',
      title: say('نت بطيء', 'A slow line'),
      meta: say('كل جواب ياخذ 8 ثواني', 'Every answer takes 8 seconds'),
      run: ask('fail', { path: '*', times: 0, delayMs: 8000 }),
    },
    lost: {
      icon: 'remove',
      tone: 'amber',
      title: say('الجواب يضيع', 'An answer gets lost'),
      meta: say('التغيير وصل، والتلفون ما يدري', 'The change has arrived, but the phone is not told'),
      run: ask('fail', { path: '/mutations', drop: 'after' }),
    },
    down: {
      icon: 'ext',
      tone: 'red',
      title: say('السيرفر واگع', 'The servers are down'),
      meta: '503',
      run: ask('fail', { path: '*', times: 0, status: 503, body: { error: 'unavailable' } }),
    },
    well: {
      icon: 'check',
      tone: 'green',
      title: say('كلشي زين', 'All is well again'),
      meta: say('يلغي الأعطال', 'Ends the faults'),
      run: askAndSync('clearFaults'),
    },
    notify: {
      icon: 'inbox',
      tone: 'blue',
      title: say('إشعار جديد', 'A new notification'),
      meta: 'inbox/notify',
      run: askAndSync('inbox/notify', { employee, kind: 'news.published', category: 'news' }),
    },
    epoch: {
      icon: 'swap',
      tone: 'stone',
      title: say('الإشعارات تبدي من جديد', 'Notifications start again'),
      meta: say('السيرفر استرجع نسخة قديمة', 'The server was restored from a copy'),
      run: askAndSync('changeEpoch', { collection: 'inbox' }),
    },
    password: {
      icon: 'lock',
      tone: 'blue',
      title: say('لازم يغيّر كلمة المرور', 'The password has to be changed'),
      meta: 'requirePasswordChange',
      run: askAndSync('requirePasswordChange', { employee }),
    },
    paused: {
      icon: 'users',
      tone: 'red',
      title: say('الحساب موقوف', 'The account is paused'),
      meta: say('البيانات تبقى بالتلفون', 'The data stays on the phone'),
      run: askAndSync('revoke', { employee, reason: 'suspended', wipe: 'none' }),
    },
    ended: {
      icon: 'arrow',
      tone: 'red',
      title: say('الجلسة انتهت', 'The session is ended'),
      meta: say('البيانات تنمسح من التلفون', 'The data leaves the phone'),
      run: askAndSync('revoke', { employee }),
    },
  } as const;
  return (
    <>
      <SwitchRows title={say('السيرفر التجريبي', 'Stand-in server')} switches={switches} />
      {said && <Note text={said} />}
    </>
  );
}
