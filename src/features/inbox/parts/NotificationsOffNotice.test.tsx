import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';

import type { ViewContext } from '@/core/format/viewContext';
import { appState } from '@/platform/app-state/appState';
import type { createAppState } from '@/platform/app-state/appState.node';
import type { MemoryNotifications } from '@/platform/notifications/memoryNotifications';
import { notifications } from '@/platform/notifications/notifications';

import { NotificationsOffNotice } from './NotificationsOffNotice';

const phone = notifications as MemoryNotifications;
const app = appState as ReturnType<typeof createAppState>;
const ctx: ViewContext = { t: (key) => key, has: () => true, lang: 'en', now: 0 };
const isThere = () => screen.queryByText('inbox.notifications_off') !== null;

afterEach(() => {
  phone.decision = 'undetermined';
});

test('the notice goes when the user has allowed notifications, and comes back with the refusal', async () => {
  phone.decision = 'denied';
  await act(async () => render(<NotificationsOffNotice ctx={ctx} />));
  expect(isThere()).toBe(true);
  const seen: boolean[] = [];
  for (const decision of ['granted', 'undetermined'] as const) {
    phone.decision = decision;
    app.move('background');
    seen.push(isThere());
    await act(async () => app.move('active'));
    seen.push(isThere());
  }
  expect(seen).toEqual([true, false, false, true]);
});

test('without words there is no notice', async () => {
  await act(async () => render(<NotificationsOffNotice ctx={{ ...ctx, has: () => false }} />));
  expect([isThere(), screen.queryByRole('button')]).toEqual([false, null]);
});
