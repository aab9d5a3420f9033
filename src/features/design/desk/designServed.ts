import { isRecord, listOf, textOf } from '@/core/feature/parse';

import { COMMENT_MUTATION, DESIGN_CAPABILITY, REQUEST_MUTATION, STUDIO_CAPABILITY } from '../links';

export interface DesignBootstrap {
  readonly served_capabilities: readonly string[];
  readonly supported_mutations: readonly string[];
}

export function parseDesignBootstrap(body: unknown): DesignBootstrap | null {
  if (!isRecord(body)) return null;
  return {
    served_capabilities: listOf(body['served_capabilities'], textOf),
    supported_mutations: listOf(body['supported_mutations'], textOf),
  };
}

/** The employee's rights at the design desk. None counts without `DESIGN_CAPABILITY`. */
export function designServed(boot: DesignBootstrap | null) {
  const requests = boot?.served_capabilities.includes(DESIGN_CAPABILITY) ?? false;
  const has = (name: string) => requests && (boot?.served_capabilities.includes(name) ?? false);
  const sends = (type: string) => requests && (boot?.supported_mutations.includes(type) ?? false);
  const readyPosts = has('design.ready_posts');
  const readyFiles = readyPosts && has('design.ready_post_files');
  return {
    requests,
    create: sends(REQUEST_MUTATION),
    comment: sends(COMMENT_MUTATION),
    campaigns: has('design.campaigns'),
    boosts: has('design.boosts'),
    readyPosts,
    readyFiles,
    readyLinks: readyFiles && has('design.ready_post_links'),
  };
}

export type DesignServed = ReturnType<typeof designServed>;
export const NOTHING_SERVED: DesignServed = designServed(null);

export function studioServed(boot: DesignBootstrap | null) {
  const studio = boot?.served_capabilities.includes(STUDIO_CAPABILITY) ?? false;
  return { studio, social: studio && (boot?.served_capabilities.includes('social.studio') ?? false) };
}
