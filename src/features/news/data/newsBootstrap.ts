/*
 * Parses what the server says about the employee, and derives from it what they may do with news.
 * The checks build on each other: the area must be served, the mutation supported, the flag for
 * posting present, and for a change the post itself must be open. A null bootstrap may be passed
 * to all of them and passes none. newsLinks turns the answers into paths, with null for a closed
 * way.
 */
import { listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { COMPANY_FEED_PATH, editLocalPath, editPostPath, MY_POSTS_PATH, NEW_POST_PATH, postPath } from '../links';
import { type NewsPerson, type NewsPost, parsePerson } from './post';

export interface NewsBrand {
  readonly id: string;
  readonly name: BilingualName;
}

export interface NewsBootstrap {
  readonly employee: NewsPerson & {
    readonly is_hr: boolean;
    readonly is_owner: boolean;
    readonly brands: readonly NewsBrand[];
  };
  readonly flags: readonly string[];
  readonly supported_mutations: readonly string[];
  /** Null is none here, where other areas take it for all. */
  readonly served_collections: readonly string[] | null;
}

export function parseBrand(value: unknown): NewsBrand | null {
  const [id, name] = [textOf(recordOf(value)['id']), wordsOf(recordOf(value)['name'])];
  return id && name ? { id, name } : null;
}

export function parseNewsBootstrap(body: unknown): NewsBootstrap | null {
  const { employee, permissions, supported_mutations: mutations, served_collections: collections } = recordOf(body);
  const person = parsePerson(employee);
  // An employee without an id voids the whole bootstrap. Other gaps only cost rights, as they
  // become false, an empty list or null.
  if (!person?.employee_id) return null;
  const { is_hr: isHr, is_owner: isOwner, brands } = recordOf(employee);
  // Only a literal true makes somebody HR or owner; a 1 or a "true" does not.
  return {
    employee: { ...person, is_hr: isHr === true, is_owner: isOwner === true, brands: listOf(brands, parseBrand) },
    flags: listOf(recordOf(permissions)['flags'], textOf),
    supported_mutations: listOf(mutations, textOf),
    served_collections: Array.isArray(collections) ? listOf(collections, textOf) : null,
  };
}

type Boot = NewsBootstrap | null;

export const newsServed = (boot: Boot): boot is NewsBootstrap => boot?.served_collections?.includes('news') ?? false;
const supports = (boot: Boot, type: string) => newsServed(boot) && boot.supported_mutations.includes(type);
// the flag itself: "*" does not stand for it
const mayWrite = (boot: Boot, type: string) => supports(boot, type) && boot?.flags.includes('news.post') === true;
/**
 * Both are needed: a cancelled post is closed to edits and cancellations even if `can_edit` is
 * still true.
 */
const isOpenTo = ({ can_edit: canEdit, status }: NewsPost) => canEdit && status === 'published';

export const mayPost = (boot: Boot): boolean => mayWrite(boot, 'news.create');
export const mayUpdate = (boot: Boot, post: NewsPost): boolean => mayWrite(boot, 'news.update') && isOpenTo(post);
export const mayCancel = (boot: Boot, post: NewsPost): boolean => mayWrite(boot, 'news.cancel') && isOpenTo(post);
/**
 * Asks for no 'news.post' flag, because people who may not post read the news too.
 */
export const markReadServed = (boot: Boot): boolean => supports(boot, 'news.mark_read');

/** Whom an author may address: anybody, or their own people. */
export type Scope = 'any' | 'reporting_tree';
/**
 * An unknown employee gets the narrower scope.
 */
export const defaultScope = (boot: Boot): Scope =>
  boot?.employee.is_hr || boot?.employee.is_owner ? 'any' : 'reporting_tree';

/** Each is null for who may not go there. */
export function newsLinks(boot: Boot) {
  // `edit` needs only the right to read, as no post is known here; whether a given one may be
  // changed is for mayUpdate to say. `editLocal` needs the right to post.
  const [reads, posts] = [newsServed(boot), mayPost(boot)];
  const byId = (isAllowed: boolean, path: (id: string) => string) => (id: string) =>
    isAllowed && id ? path(id) : null;
  return {
    post: byId(reads, postPath),
    feed: reads ? COMPANY_FEED_PATH : null,
    myPosts: posts ? MY_POSTS_PATH : null,
    create: posts ? NEW_POST_PATH : null,
    edit: byId(reads, editPostPath),
    editLocal: byId(posts, editLocalPath),
  } as const;
}

export type NewsLinks = ReturnType<typeof newsLinks>;
/**
 * Here the fixed paths are null, and the functions give null for whatever id they get.
 */
export const NO_NEWS_LINKS = newsLinks(null);
