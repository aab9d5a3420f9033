import { pathOf, withQuery } from '@/core/net/paths';

export const OVERVIEW_READ = '/design/overview';
export const REQUESTS_READ = '/design/requests?filter=all';
export const CAMPAIGNS_READ = '/design/campaigns';
export const BOOSTS_READ = '/design/boosts';
export const READY_POSTS = '/design/ready-posts';
/** With a brand it also holds the products and the calendar. */
export const catalogRead = (brandId: string | null) => withQuery('/design/catalog', { brand_id: brandId });
export const requestRead = (id: string, ...tail: string[]) => pathOf('/design/requests', id, ...tail);
export const commentsRead = (id: string) => requestRead(id, 'comments');
export const studioRequestRead = (id: string, ...tail: string[]) => pathOf('/design/studio/requests', id, ...tail);

export const requestVoiceBase = (id: string) => requestRead(id, 'voice-note');
export const studioVoiceBase = (id: string) => studioRequestRead(id, 'voice-note');
export const campaignVoiceBase = (id: string) => pathOf(CAMPAIGNS_READ, id, 'voice-note');
