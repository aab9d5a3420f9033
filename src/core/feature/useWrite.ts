import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useCallback, useEffect, useRef, useState } from 'react';

import { viewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';

import { isLocked } from './ask';
import type { Failure } from './failureOf';
import { findingOut } from './findingOut';
import { createSender, type OnlineWrite, type SendEnd } from './onlineWrite';
import { employeeTurn } from './perOwner';
import { sendBegins } from './sendsUnderway';
import { noticeOf, tellBeside } from './sendWords';
import { useNotice } from './useNotice';

export interface Write {
  readonly busy: boolean;
  /** Why the last one did not go through, for the line above the button. */
  readonly notice: string | null;
  /** The form's own complaint, in the same place; null takes the notice away. */
  refuse(notice: string | null): void;
  /** Null for a second tap, and when the form has gone: the employee is told of it then. */
  send<Body extends object>(write: OnlineWrite<Body>): Promise<SendEnd | null>;
}

interface Options {
  /** The words for a refusal. Null leaves them to the shared ones. */
  readonly refusal?: (failure: Failure) => string | null;
  /** Who writes meanwhile writes the next message: nothing stands still. The form compares before it clears. */
  readonly isComposer?: boolean;
}

/** The one way to change something while the employee waits. One form has one, for all that it sends. */
export function useWrite({ refusal, isComposer = false }: Options = {}): Write {
  const screen = use(NavigationContext);
  const [sendOnce] = useState(() => findingOut(createSender()));
  const [busy, setBusy] = useState(false);
  const [notice, refuse] = useNotice();
  // two taps can come before the next render
  const isSending = useRef(false);
  const isMounted = useRef(true);
  const wordsFor = useRef(refusal);
  useEffect(() => {
    wordsFor.current = refusal;
  });
  useEffect(() => {
    isMounted.current = true;
    return () => void (isMounted.current = false);
  }, []);
  // the lock opens to the form, which says it itself
  const isBehindLock = useRef(false);
  useEffect(() => screen?.addListener('blur', () => void (isBehindLock.current = isLocked())), [screen]);

  const send = useCallback(
    async <Body extends object>(write: OnlineWrite<Body>): Promise<SendEnd | null> => {
      if (isSending.current) return null;
      isSending.current = true;
      setBusy(true);
      refuse(null);
      const turn = employeeTurn();
      const isOver = isComposer ? null : sendBegins(screen);
      let end: SendEnd;
      try {
        end = await sendOnce(write);
      } finally {
        isOver?.();
        isSending.current = false;
        setBusy(false);
      }
      if (turn !== employeeTurn()) return null;
      const ctx = viewContext(clock.now());
      const words = noticeOf(ctx, end, wordsFor.current);
      refuse(words, end);
      const isSeen = isMounted.current && (isBehindLock.current || (screen?.isFocused() ?? true));
      if (end.kind === 'done' || !isSeen) tellBeside(ctx, end, words);
      return isMounted.current ? end : null;
    },
    [sendOnce, screen, isComposer, refuse],
  );
  return { busy, notice, refuse, send };
}
