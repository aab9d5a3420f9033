import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { changing } from '@/core/feature/roads';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { readRows } from '@/features/field/base/hosted';
import { fileRequest } from '@/features/field/bonus/data/bonusWrites';
import { EMPTY_DRAFT, requestRow } from '@/features/field/bonus/model/requestDraft';
import { NewBonusRequestScreen } from '@/features/field/bonus/screens/NewBonusRequestScreen';

import { idOf } from '../../people';
import { signedInApp } from '../../signedInApp';

const REQUESTS = '/rest/v1/bonus_requests';
const PATIENT = { timeout: 8000 };

async function press(name: string, role = 'button'): Promise<void> {
  const [found] = await screen.findAllByRole(role, { name }, PATIENT);
  await act(async () => void fireEvent.click(found!));
}
async function itemCounts(): Promise<number[]> {
  const rows = await readRows('bonus_requests', {
    select: 'items:bonus_request_items(item_id)',
    client_name: 'eq.Dijla',
    order: 'created_at',
  });
  return rows.map(({ items }) => [items].flat().length);
}

test.each([
  ['still waits', 'pending', [1]],
  ['was rejected without them', 'rejected', [0, 1]],
])(
  'the last request arrived unheard and %s: the items go where they count',
  async (_, status, counts) => {
    bootDecided.fire();
    setGraceSessionKind('card');
    const { controls, stop } = await signedInApp(1003);
    await fetchBootstrap();
    const draft = { ...EMPTY_DRAFT, brand_id: 'b-cardeva', type: 'pharmacy', clientName: 'Dijla' } as const;
    const earlier = fileRequest(requestRow(draft, idOf(1003))!, [], async () => ({ paths: [], place: null }));
    controls.fail({ path: REQUESTS, method: 'POST', status: 504, applied: true });
    await createSender()(earlier);
    await changing('PATCH', `${REQUESTS}?client_name=eq.Dijla`, { status });

    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <NewBonusRequestScreen />
      </SafeAreaInsetsContext>,
    );
    fireEvent.click((await screen.findAllByRole('radio', undefined, PATIENT))[0]!); // the brand
    await press('bonus.pharmacy', 'radio');
    await press('bonusApp.next');
    fireEvent.change(screen.getAllByRole('textbox')[0]!, { target: { value: 'Dijla' } });
    for (const name of ['bonusApp.next', 'bonusApp.more', 'bonusApp.next', 'bonusApp.submit']) await press(name);
    if (status === 'rejected') {
      await screen.findByText('sync.write_again', undefined, PATIENT);
      await press('bonusApp.submit');
    }
    await waitFor(async () => expect(await itemCounts()).toEqual(counts), PATIENT);
    cleanup();
    await stop();
  },
  20_000,
);
