/*
 * Holds the message about the latest assignment for each owner and tells subscribed components
 * when it is set or cleared.
 */
import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { perOwner } from '@/core/feature/perOwner';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';

interface Assigned {
  readonly people: number;
  readonly dueOn: string;
}

const held = perOwner((): { message: Assigned | null } => ({ message: null }));
const changes = createEmitter();

/** What the board tells once, when it is back in view. Null: it was told. */
export function setAssigned(message: Assigned | null): void {
  // Written before the emit, because subscribers read the value as soon as they are told.
  held().message = message;
  changes.emit();
}

/**
 * Returns the stored object itself. useSyncExternalStore compares snapshots by identity, so a new
 * copy on each call would make it render without end.
 */
const current = () => held().message;
export const useAssigned = (): Assigned | null => useSyncExternalStore(changes.on, current, current);

export const assignedToast = (ctx: ViewContext, { people, dueOn }: Assigned): string | null =>
  counted(ctx, 'training.assigned_toast', people, { date: dayMonth(ctx, dueOn) });
