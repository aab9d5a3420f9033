import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';

import type { CardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv } from '@/core/storage/storage';

import { ViewAsMeEntry } from './ViewAsMeEntry';

afterEach(() => {
  act(() => {
    useViewAs.setState(useViewAs.getInitialState(), true);
    useAuthStore.getState().logout();
  });
  destroyVaultKv();
  deleteVaultKey();
});

const viewing = { active: true, target: { id: '1003', name: 'سارة', jobTitle: null } };

test.each([
  ['the owner', 'e0000000-0000-4000-8000-000000001000', 'card', {}, 'view_as.entry'],
  ['the owner in a session of an older build', 'e0000000-0000-4000-8000-000000001000', 'legacy', {}, undefined],
  ['everybody else', '1003', 'card', {}, undefined],
  ['somebody who is looked at', '1003', 'card', viewing, 'view_as.exit_entry'],
] as const)('%s finds the way that is open', (_, id, sessionKind, state, title) => {
  useAuthStore.setState({ user: { id } as CardUser, sessionKind });
  useViewAs.setState(state);
  render(<ViewAsMeEntry />);
  expect(screen.queryByRole('button')?.getAttribute('aria-label')?.split(',')[0]).toBe(title);
});
