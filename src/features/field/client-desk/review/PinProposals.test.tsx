import { fireEvent, render, screen } from '@testing-library/react';
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseChangeRequest } from '../../clientbook/clientChanges';
import { groupChanges } from '../model/changeGroups';
import { PinProposals } from './PinProposals';

beforeAll(() => lendTexts());

const proposal = (id: string, day: number, mocked: boolean) =>
  parseChangeRequest({
    id,
    status: 'pending',
    client_id: 'c',
    created_at: `2026-03-0${day}T09:00:00Z`,
    changes: { location: { lat: 33, lng: 44 } },
    photos: [{ mocked }],
  });

test('a faked place is not chosen beforehand, and once one is decided nothing is until somebody taps', () => {
  const [old, faked] = [proposal('old', 1, false), proposal('faked', 2, true)];
  const draw = (left: readonly (typeof old)[]) => (
    <PinProposals ctx={viewContext(0, 'en')} g={groupChanges(left)[0]!} />
  );
  const chosen = () => screen.getAllByRole('radio').map((row) => row.getAttribute('aria-checked'));
  const approve = () => screen.queryByRole('button', { name: / [AB]$/ })?.textContent?.at(-1);
  const { rerender } = render(draw([old, faked]));
  expect([chosen(), approve()]).toEqual([['false', 'true'], 'B']); // the newest comes first

  rerender(draw([faked]));
  expect([chosen(), approve()]).toEqual([['false'], undefined]);
  fireEvent.click(screen.getByRole('radio'));
  expect(approve()).toBe('A');
});
