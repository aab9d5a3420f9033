import { linkForLegacy, type PushLink, type PushLinks } from '@/core/nav/links';

export const TARGETS_PATH = '/targets';
export const TARGETS_V2_CAPABILITY = 'targets.v2';
/** Tells managers that a month has begun without targets. */
export const TARGETS_UNSET_PUSH_KIND = 'targets.unset';

const isBlank = (text: unknown) => typeof text !== 'string' || !text.trim();

/** The server sends it without words when all targets are set after all. */
export const isEmptyNotice = (kind: string, title: unknown, body: unknown): boolean =>
  kind === TARGETS_UNSET_PUSH_KIND && isBlank(title) && isBlank(body);

const toTargets: PushLink = ({ brand_id: brand, month }, _ref, { serves }) => {
  if (!month || !serves(TARGETS_V2_CAPABILITY)) return TARGETS_PATH;
  const period = `period=${encodeURIComponent(month)}`;
  return brand ? `${TARGETS_PATH}/brand/${encodeURIComponent(brand)}/edit?${period}` : `${TARGETS_PATH}?${period}`;
};

export const salesPushLinks: PushLinks = {
  [TARGETS_UNSET_PUSH_KIND]: toTargets,
  sales: linkForLegacy(() => '/sales'),
};
