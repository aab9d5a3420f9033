import { baghdadDay } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { isWebLink } from '@/core/net/safeLinks';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { DesignServed } from '../desk/designServed';
import { firstRefusal, type RefusalRule } from '../desk/failureText';
import { READY_POST_FILES_MAX, READY_POST_MAX_MB } from '../desk/fileLimits';
import { sqlLength } from '../form/fieldRules';
import type { ReadyFileItem, ReadyUpload } from './readyFiles';

const READY_DESCRIPTION_MIN = 10;
export const CAPTION_MAX = 2200;
const READY_LINKS_MAX = 10;
const LINK_MAX = 2000;
export const PUBLISH_AS = ['post', 'story', 'reel'] as const;

export interface ReadyForm {
  readonly brandId: string | null;
  readonly description: string;
  readonly caption: string;
  readonly date: string | null;
  /** The design team picks the day. */
  readonly autoDate: boolean;
  /** One in a line. */
  readonly links: string;
  readonly publishAs: (typeof PUBLISH_AS)[number];
}

function readyLinks(typed: string): { links: string[]; bad: 'invalid' | 'duplicate' | 'count' | null } {
  const links = typed
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean);
  if (links.some((link) => link.length > LINK_MAX || !isWebLink(link))) return { links, bad: 'invalid' };
  if (new Set(links).size < links.length) return { links, bad: 'duplicate' };
  return { links, bad: links.length > READY_LINKS_MAX ? 'count' : null };
}

/** Which of the three forms the employee has. */
type Rights = Pick<DesignServed, 'readyFiles' | 'readyLinks'>;
export type ReadyErrors = Partial<Record<'brand' | 'file' | 'links' | 'description' | 'caption' | 'date', string>>;

export function readyProblems(
  ctx: ViewContext,
  form: ReadyForm,
  items: readonly ReadyFileItem[],
  rights: Rights,
): ReadyErrors {
  const { t } = ctx;
  const { links, bad } = readyLinks(rights.readyLinks ? form.links : '');
  const hasDay = (rights.readyFiles && form.autoDate) || (form.date !== null && form.date >= baghdadDay(ctx.now));
  return {
    ...(!form.brandId && { brand: t('services.error_required') }),
    ...(items.length + links.length === 0 && { file: t('design.error_asset_required') }),
    ...(items.some(({ uploaded }) => !uploaded) && { file: t('design.ready_files_not_done') }),
    ...(bad && { links: t(`design.error_link_${bad}`, { max: READY_LINKS_MAX }) }),
    ...(!rights.readyLinks &&
      sqlLength(form.description) < READY_DESCRIPTION_MIN && { description: t('design.error_description_too_short') }),
    // in the units in which it would be cut: an emoji counts twice
    ...(form.caption.trim().length > CAPTION_MAX && { caption: t('design.error_caption_too_long') }),
    ...(!hasDay && { date: t(form.date ? 'design.error_date_in_past' : 'services.error_required') }),
  };
}

export function readyPostBody(form: ReadyForm, uploads: readonly ReadyUpload[], rights: Rights) {
  const caption = rights.readyLinks ? '' : form.caption.trim();
  const base = {
    brand_id: form.brandId,
    description: form.description.trim(),
    ...(caption && { caption }),
    publish_date: rights.readyFiles && form.autoDate ? null : form.date,
  };
  if (!rights.readyFiles) return { ...base, ...uploads[0] };
  return {
    ...base,
    files: uploads,
    ...(rights.readyLinks && { links: readyLinks(form.links).links, publish_as: form.publishAs }),
  };
}

const REFUSALS: readonly RefusalRule<readonly [keyof ReadyErrors, TextKey, number?]>[] = [
  ['links', 'duplicate_link', ['links', 'design.error_link_duplicate']],
  ['links', 'too_many_links', ['links', 'design.error_link_count', READY_LINKS_MAX]],
  ['links', 'invalid', ['links', 'design.error_link_invalid']],
  ['files', 'too_many_files', ['file', 'design.ready_files_hint', READY_POST_FILES_MAX]],
  ['files', 'duplicate_file', ['file', 'design.ready_file_duplicate']],
  ['files', 'required', ['file', 'design.error_asset_required']],
  ['file', 'too_large', ['file', 'design.error_file_over_mb']],
  ['file', null, ['file', 'design.error_asset_required']],
  ['path', null, ['file', 'design.error_file_not_yours']],
  ['brand_id', null, ['brand', 'design.error_brand_not_assigned']],
  ['description', null, ['description', 'design.error_description_too_short']],
  ['caption', null, ['caption', 'design.error_caption_too_long']],
  ['publish_date', null, ['date', 'design.error_date_in_past']],
];

/** The first of the server's field errors that has a place in the form. */
export function readyServerError({ t }: ViewContext, fields: readonly InvalidField[]): ReadyErrors {
  const [found] = fields.flatMap((field) => [firstRefusal([field], REFUSALS)].filter(Boolean));
  return found ? { [found[0]]: t(found[1], { mb: READY_POST_MAX_MB, max: found[2] }) } : {};
}
