import type { PushLink, PushLinks } from '@/core/nav/links';

export const COLLECT_PATH = '/collect';

/** The lists of requests, by the word after "collection." with which their notifications begin. */
const LISTS = { discount: 'discounts', report: 'reports', return: 'returns' } as const;

const toList: PushLink = ({ kind }) => {
  const [, list] = Object.entries(LISTS).find(([word]) => kind.startsWith(`collection.${word}`)) ?? [];
  return list ? `${COLLECT_PATH}/${list}` : COLLECT_PATH;
};

export const collectPushLinks: PushLinks = { 'collection.*': toList };
