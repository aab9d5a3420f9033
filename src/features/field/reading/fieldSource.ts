/*
 * Builds the source of the field reports by giving the general path source its parser, its access
 * rules and its cleaning step. Screens get it through `useFieldSource`, from the context or else
 * from the shared real one.
 */
import { createContext, use } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';
import { createPathSource, type PathPorts, type PathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { type FieldBootstrap, parseFieldBootstrap } from './fieldBootstrap';
import { type FieldServed, fieldServed, pathServed } from './fieldServed';
import { viewerOf } from './fieldViewer';
import { scrubFieldRead } from './scrubFieldRead';

export type FieldSource = PathSource<FieldBootstrap, FieldServed>;

/** The reports on visits, days and pharmacies. A client's own file goes by `crmBff`: here it would lose its figures. */
export const createFieldSource = (ports: PathPorts): FieldSource =>
  createPathSource(ports, {
    parse: parseFieldBootstrap,
    served: fieldServed,
    serves: pathServed,
    // Money is decided by the bootstrap passed in with the body. Mind that the two functions take
    // path and body in opposite order.
    clean: (body, path, boot) => scrubFieldRead(path, body, viewerOf(boot).money),
  });

/**
 * Made once when the module loads, so users without a provider share one source.
 */
export const realFieldSource = createFieldSource(realReadPorts);

export const FieldEnvContext = createContext<FeatureEnv<FieldSource> | null>(null);

/**
 * A null context, or one without a source, falls back to the real one; a provider can put another
 * in its place.
 */
export const useFieldSource = (): FieldSource => use(FieldEnvContext)?.source ?? realFieldSource;
