import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { clock } from '@/platform/clock/clock';

import { DecideBar } from './DecideBar';

test('a second tap does not decide on the card that the first one has brought under the finger', () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(5000);
  const via = vi.fn(async () => ({ kind: 'ok', body: null }) as const);
  const decision = (): OnlineWrite => ({ method: 'POST', path: '/x', body: {}, repeat: 'harmless', via });
  const bar = (name: string) => <DecideBar key={name} label={name} approve={decision} reject={decision} />;
  const { rerender } = render([bar('Ali'), bar('Sara')]);
  rerender([bar('Sara')]);
  const approve = () => fireEvent.click(screen.getByRole('button', { name: 'Sara' }));
  now.mockReturnValue(5899);
  approve();
  expect(via).not.toHaveBeenCalled();
  now.mockReturnValue(4000); // the phone's clock was put right
  approve();
  expect(via).toHaveBeenCalledTimes(1);
});
