import { use, useMemo } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';

import { useFieldContext } from '../useFieldContext';
import { NOTHING_SERVED } from './fieldServed';
import { FieldEnvContext } from './fieldSource';
import { fieldLevel, viewerOf } from './fieldViewer';

/** What every screen of the field reports starts from. Behind the lock nobody is served anything. */
export function useBase() {
  const env = use(FieldEnvContext);
  const fc = useFieldContext();
  const ctx = useCtx(useNow(env?.now));
  const nav = useNav(env?.inert, '/services');
  return useMemo(() => {
    const open = fc.gated ? { boot: null, served: NOTHING_SERVED, viewer: viewerOf(null) } : fc;
    return { fc, ctx, nav, boot: open.boot, served: open.served, viewer: open.viewer, level: fieldLevel(open.boot) };
  }, [fc, ctx, nav]);
}

export type Base = ReturnType<typeof useBase>;
