import { use, useEffect, useRef, type RefObject } from 'react';
import type { View } from 'react-native';

import type { Measurable } from '@/platform/keyboard/port';

import { FirstError } from './firstError';

/** A ref for a view that a refused form may scroll to, for as long as `isWrong`. */
export function useErrorMark<Host extends Measurable = View>(
  isWrong = false,
  { isBanner = false } = {},
): RefObject<Host | null> {
  const form = use(FirstError);
  const view = useRef<Host>(null);
  useEffect(
    () => (isWrong && view.current ? form?.mark(view.current, isBanner) : undefined),
    [form, isWrong, isBanner],
  );
  return view;
}
