import { pathOf, withQuery } from '@/core/net/paths';

export const POSTS_PATH = '/social/posts';
export const postRead = (id: string) => pathOf(POSTS_PATH, id);
export const publishNowPath = (id: string) => pathOf(POSTS_PATH, id, 'publish-now');
export const retryPath = (id: string) => pathOf(POSTS_PATH, id, 'retry');
export const UPLOAD_URL_PATH = '/social/upload-url';

export const BRANDS_READ = '/social/brands';
export const hidePath = (brandId: string) => pathOf(BRANDS_READ, brandId, 'hide');
export const libraryRead = (brandId: string) => pathOf(BRANDS_READ, brandId, 'library');
export const TAGS_PATH = '/social/tags';
export const MENTIONS_PATH = '/social/mentions';
export const mentionPath = (id: string) => pathOf(MENTIONS_PATH, id);
export const HASHTAGS_PATH = '/social/hashtags';
export const hashtagPath = (id: string) => pathOf(HASHTAGS_PATH, id);

export const COLLECTIONS_PATH = '/social/collections';
export const collectionsRead = (brandId?: string | null) => withQuery(COLLECTIONS_PATH, { brand_id: brandId });
export const collectionRead = (id: string) => pathOf(COLLECTIONS_PATH, id);
export const runNowPath = (id: string) => pathOf(COLLECTIONS_PATH, id, 'run-now');
export const storiesPath = (id: string) => pathOf(COLLECTIONS_PATH, id, 'stories');
export const storyPath = (id: string, storyId: string) => pathOf(storiesPath(id), storyId);

/** Both days are included. */
export const observancesRead = (from: string, to: string) => withQuery('/social/observances', { from, to });
