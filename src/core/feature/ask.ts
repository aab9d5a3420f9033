import { create } from 'zustand';

import { useLockStore } from '@/core/lock/lockStore';
import { useVaultStatus } from '@/core/session/vaultStatus';

import { employeeTurn, onEmployeeChange } from './perOwner';

export interface AskButton<Key extends string = string> {
  /** What `ask` answers. */
  readonly key: Key;
  readonly label: string;
  /** `cancel` is the quiet way out; without a style the button is the usual one. */
  readonly style?: 'cancel' | 'destructive';
}

export interface Question<Key extends string = string> {
  readonly title: string;
  readonly body?: string | null;
  /** One makes it a notice. */
  readonly buttons: readonly AskButton<Key>[];
}

export interface OpenQuestion extends Question {
  readonly id: number;
  /** Null dismisses it. Only the first answer counts. */
  answer(key: string | null): void;
}

const useQuestions = create<{ readonly open: readonly OpenQuestion[] }>(() => ({ open: [] }));
let asked = 0;

/** For the one host that draws them: the oldest question without an answer. */
export const useQuestion = (): OpenQuestion | null => useQuestions(({ open }) => open[0] ?? null);
export const currentQuestion = (): OpenQuestion | null => useQuestions.getState().open[0] ?? null;

export const isLocked = (): boolean => useLockStore.getState().appLocked || useVaultStatus.getState().graceLocked;

/**
 * Asks the employee, also from outside a screen; the native alert does nothing in a browser and stays above the lock.
 * Null: dismissed, or the app was locked or changed hands. Several questions come one after the other.
 */
export function ask<const Key extends string>(question: Question<Key>): Promise<Key | null> {
  if (isLocked()) return Promise.resolve(null);
  const id = ++asked;
  return new Promise((resolve) => {
    function answer(key: string | null): void {
      useQuestions.setState(({ open }) => ({ open: open.filter((each) => each.id !== id) }));
      resolve(question.buttons.find((button) => button.key === key)?.key ?? null);
    }
    useQuestions.setState(({ open }) => ({ open: [...open, { ...question, id, answer }] }));
  });
}

const unlocked = (): Promise<void> =>
  new Promise((resolve) => {
    const stops = [useLockStore.subscribe(look), useVaultStatus.subscribe(look)];
    function look(): void {
      if (isLocked()) return;
      for (const stop of stops) stop();
      resolve();
    }
  });

/** Something that the employee has to know: behind the lock it waits, and a lock on top of it brings it again. */
export async function tellForSure(notice: Question): Promise<void> {
  const turn = employeeTurn();
  while (turn === employeeTurn()) {
    if (isLocked()) await unlocked();
    else if ((await ask(notice)) !== null || !isLocked()) return;
  }
}

function dismissAll(): void {
  for (const question of useQuestions.getState().open) question.answer(null);
}

useLockStore.subscribe(() => isLocked() && dismissAll());
useVaultStatus.subscribe(() => isLocked() && dismissAll());
onEmployeeChange(dismissAll);
