/*
 * Holds the paths of the news screens and the link that a `news.*` push opens.
 */
import { linkToRef, type PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

export const COMPANY_FEED_PATH = '/inbox?chip=announcements';
export const MY_POSTS_PATH = '/news/mine';
export const NEW_POST_PATH = '/news/new';

export const postPath = (id: string): string => pathOf('/news', id);
/**
 * Takes the id of a post; a change that is still local goes by its outbox row id, through
 * `editLocalPath`.
 */
export const editPostPath = (id: string): string => pathOf('/news/edit', id);
/** Of a post that waits in the queue, or came back. */
export const editLocalPath = (rowId: string): string => withQuery(NEW_POST_PATH, { edit: rowId });
export const attachmentPath = (post: string, attachment: string, title: string): string =>
  withQuery('/news/attachment', { post, attachment, title });

export const newsPushLinks: PushLinks = { 'news.*': linkToRef('news', '/news') };
