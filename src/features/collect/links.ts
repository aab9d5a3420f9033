import type { PushLink, PushLinks } from '@/core/nav/links';

export const COLLECT_PATH = '/collect';
export const COLLECT_DISCOUNTS_PATH = '/collect/discounts';
export const COLLECT_REPORTS_PATH = '/collect/reports';
export const COLLECT_RETURNS_PATH = '/collect/returns';

/** The lists of requests, by the word after "collection." with which their notifications begin. */
const LISTS = { discount: COLLECT_DISCOUNTS_PATH, report: COLLECT_REPORTS_PATH, return: COLLECT_RETURNS_PATH } as const;

const toList: PushLink = ({ kind }) =>
  Object.entries(LISTS).find(([word]) => kind.startsWith(`collection.${word}`))?.[1] ?? COLLECT_PATH;

export const collectPushLinks: PushLinks = { 'collection.*': toList };
