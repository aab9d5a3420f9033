import { linkToRef, type PushLinks } from '@/core/nav/links';

export const newsPushLinks: PushLinks = { 'news.*': linkToRef('news', '/news') };
