import { linkToRef, type PushLink, type PushLinks } from '@/core/nav/links';

export const DESIGN_PATH = '/design';
export const NEW_REQUEST_PATH = `${DESIGN_PATH}/new`;
export const POSTS_TAB_PATH = `${NEW_REQUEST_PATH}?tab=posts`;
export const STUDIO_PATH = `${DESIGN_PATH}/studio`;

const toPosts: PushLink = () => POSTS_TAB_PATH;
/** For who has asked for a design. */
const toRequest = linkToRef('design_request', `${DESIGN_PATH}/request`, DESIGN_PATH);
/** For who draws it. */
const toStudio = linkToRef('design_request', `${STUDIO_PATH}/request`, STUDIO_PATH);

export const designPushLinks: PushLinks = {
  'design.campaign_due': toPosts,
  'design.posts_due': toPosts,
  'campaign:*': toPosts,
  'boost:*': () => DESIGN_PATH,
  'design.accepted': toRequest,
  'design.delivered': toRequest,
  'design.revision_delivered': toRequest,
  'design.replied': toRequest,
  'design.done': toRequest,
  'design.opened_for': toRequest,
  'design.print.delivered': toRequest,
  'design.request.new': toStudio,
  'design.revision.requested': toStudio,
};
