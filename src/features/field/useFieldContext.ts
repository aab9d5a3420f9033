import { useMemo } from 'react';

import { usePathContext } from '@/core/feature/usePathRead';

import { useFieldSource } from './reading/fieldSource';
import { viewerOf } from './reading/fieldViewer';

/** Who looks at the field reports, and which of them they are served. */
export function useFieldContext() {
  const context = usePathContext(useFieldSource());
  return useMemo(() => (context.gated ? context : { ...context, viewer: viewerOf(context.boot) }), [context]);
}

export type FieldContext = ReturnType<typeof useFieldContext>;
