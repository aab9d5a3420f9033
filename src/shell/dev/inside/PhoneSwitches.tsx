import { useState } from 'react';

import { dispatchLock } from '@/core/lock/lockStore';
import { readGrace, writeGrace } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { signOut } from '@/core/session/sign-out/signOut';
import { clock } from '@/platform/clock/clock';

import { useSay } from '../kit/useSay';
import { SwitchRows } from './SwitchRows';

function endGrace(): void {
  const grace = readGrace();
  if (grace) writeGrace({ ...grace, until: clock.now() - 1 });
}

/** Leads to each of the screens that may stand before the app. */
export function PhoneSwitches() {
  const say = useSay();
  const [fails, setFails] = useState(false);
  if (fails) throw new Error('A screen that fails, as asked for');
  const switches = {
    lock: {
      icon: 'lock',
      tone: 'trust',
      title: say('اقفل التطبيق', 'Lock the app'),
      meta: say('مثل بعد خمس دقايق برّه', 'As after five minutes away'),
      run: () => dispatchLock({ type: 'foreground', now: clock.now(), lastActiveAt: null, biometricsOn: true }),
    },
    grace: {
      icon: 'wifioff',
      tone: 'amber',
      title: say('هواية بدون نت', 'Offline for too long'),
      meta: say('تنتهي مدة الشغل بدون نت', 'The time without the server is over'),
      run: endGrace,
    },
    setup: {
      icon: 'gear',
      tone: 'blue',
      title: say('التهيئة من جديد', 'Set up again'),
      meta: say('مثل أول مرة على هالتلفون', 'As on a new phone'),
      run: () => useAuthStore.setState({ firstRunVersion: 0 }),
    },
    error: {
      icon: 'alert',
      tone: 'red',
      title: say('خلي الشاشة تفشل', 'Let a screen fail'),
      meta: say('تطلع صفحة الخطأ', 'Shows the error page'),
      run: () => setFails(true),
    },
    leave: {
      icon: 'arrow',
      tone: 'red',
      title: say('سجّل خروج', 'Sign out'),
      meta: say('يمسح بيانات الموظف من التلفون', "Takes the employee's data off the phone"),
      run: () => void signOut({ confirmed: true }),
    },
  } as const;
  return <SwitchRows title={say('هذا التلفون', 'This phone')} switches={switches} />;
}
