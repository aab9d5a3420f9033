import { useEffect, useReducer, useState } from 'react';

import { lastValue } from '@/core/feature/lastValue';
import { perOwner } from '@/core/feature/perOwner';
import { useGate } from '@/core/feature/useGate';
import { timedRead } from '@/core/report/report';
import { useIsOnline } from '@/core/sync/syncStore';

import { accountPhotoUris } from './allowedPhoto';
import { type CardSource, useCardSource } from './cardSource';

const refreshes = perOwner(() => new WeakMap<CardSource, Promise<unknown>>());

/** The card is asked for once a session, however many pictures of the account are on the screen. */
function refreshOnce(source: CardSource): Promise<unknown> {
  const refresh = refreshes().get(source) ?? source.refresh();
  refreshes().set(source, refresh);
  return refresh;
}

/** Older photos of the signed-in employee: the one on the digital card, then the one of the employee record. */
export function useAccountPhotoUris(photoUrl: string | null): string[] {
  const { source, inert } = useCardSource();
  const isOnline = useIsOnline();
  const [version, readAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => source.subscribe(readAgain), [source]);

  // reading the copy marks it as used, which is a write: not at every render
  const [readOnce] = useState(() =>
    lastValue((of: CardSource, _gate: string, _version: number) => timedRead('accountphoto', () => of.read())),
  );
  const read = readOnce(source, useGate(), version);
  const saved = read.gated ? null : read.saved;
  const isDue = !inert && isOnline && !read.gated && read.served && !saved;
  useEffect(() => {
    if (isDue) void refreshOnce(source).then(readAgain);
  }, [isDue, source]);

  return accountPhotoUris(saved?.card.photo_url, photoUrl);
}
