import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { ReloadOutcome } from '@/core/lang/safeReload';
import { NOT_BLOCKED, type UpdateDecision } from '@/core/updates/updateRules';
import { createAppState } from '@/platform/app-state/appState.node';
import { openedLinks } from '@/platform/links/openLink.node';
import { updates } from '@/platform/updates/updates.node';

import { RestartPrompt } from './RestartPrompt';
import { UpdateCard } from './UpdateCard';
import { useUpdateDecision } from './useUpdateDecision';

const BLOCKED: UpdateDecision = { blocked: true, url: 'https://download.example/', label: '1.4.0' };
const press = async (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

test('the build is judged again at every return to the app', async () => {
  const appState = createAppState();
  let decision = NOT_BLOCKED;
  const ports = { appState, check: vi.fn(async () => decision) };
  const { result, unmount } = renderHook(() => useUpdateDecision(ports));
  const comeBack = (next: UpdateDecision) =>
    act(async () => {
      decision = next;
      appState.move('background');
      appState.move('active');
    });
  await comeBack(BLOCKED);
  expect(result.current).toBe(BLOCKED);
  await comeBack(NOT_BLOCKED);
  expect(result.current).toBe(NOT_BLOCKED);
  expect(ports.check).toHaveBeenCalledTimes(3);
  unmount();
  appState.move('active');
  expect(ports.check).toHaveBeenCalledTimes(3);
});

test('a build that is too old has one way on', async () => {
  render(<UpdateCard url={BLOCKED.blocked ? BLOCKED.url : ''} label="1.4.0" />);
  expect(screen.getAllByRole('button')).toHaveLength(1);
  fireEvent.keyUp(document, { key: 'Escape' });
  await press('update_gate.cta');
  expect(openedLinks.at(-1)).toBe('https://download.example/');
  expect(screen.queryByText('update_gate.title')).not.toBeNull();
});

test('a downloaded update offers a restart, and goes away when there is none', async () => {
  const outcomes: (ReloadOutcome | Error)[] = [];
  const restart = vi.fn(async () => {
    const outcome = outcomes.shift() ?? 'reloaded';
    if (outcome instanceof Error) throw outcome;
    return outcome;
  });
  const isOffered = () => screen.queryByText('update_gate.restart_title') !== null;
  const open = () => render(<RestartPrompt restart={restart} />).unmount;

  let close = open();
  expect(isOffered()).toBe(false);
  updates.publish();
  await act(() => updates.fetch());
  expect(isOffered()).toBe(true);
  await press('update_gate.restart_later');
  expect(isOffered()).toBe(false);
  close();

  outcomes.push('ignored', new Error('no runtime'), 'reloaded');
  for (const stays of [false, false, true]) {
    close = open();
    await press('update_gate.restart_cta');
    expect(isOffered()).toBe(stays);
    close();
  }
  expect(restart).toHaveBeenCalledWith('ota_restart_prompt');
});
