import { useEffect, useState } from 'react';

import { loadFonts } from '@/platform/fonts/loadFonts';

type FontState = 'loading' | 'loaded' | 'failed';

let loading: Promise<FontState> | undefined;
let state: FontState = 'loading';

async function load(): Promise<FontState> {
  try {
    await loadFonts();
    state = 'loaded';
  } catch {
    state = 'failed';
  }
  return state;
}

/** Loads the app's faces once. "failed" is done too: the phone's own letters are better than no page. */
export function useFonts(): FontState {
  const [current, setCurrent] = useState(state);
  useEffect(() => {
    loading ??= load();
    void loading.then(setCurrent);
  }, []);
  return current;
}
