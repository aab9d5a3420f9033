/*
 * Defines the order forms for design and print work as data and checks answers against them. Small
 * builders fill in the common parts, so a category reads as its code, labels, lead days and
 * fields. answerFaults runs the fields through faultOf and names each fault below the given
 * prefix; attachments are skipped, so a required one that is missing goes unreported here.
 * Categories share field objects, so changing a constant changes each form that uses it.
 */
import type { Json } from '../area';
import type { FieldError } from '../http/refuse';
import type { Words } from '../people';
import { faults } from './faults';

export interface Field {
  readonly key: string;
  readonly type: 'text' | 'number' | 'integer' | 'enum' | 'attachment';
  readonly label_ar: string;
  readonly label_en: string;
  readonly required: boolean;
  readonly options?: readonly string[];
  /**
   * Both bounds are inclusive. Without them faultOf takes 0 and Infinity, so negative numbers are
   * refused by default.
   */
  readonly min?: number;
  readonly max?: number;
  readonly unit?: string;
  readonly min_length?: number;
  /**
   * When present it replaces `required`, and all its pairs must match the other answers before the
   * field is needed.
   */
  readonly required_if?: Readonly<Record<string, string>>;
}

export interface Category {
  readonly code: string;
  readonly label: Words;
  readonly min_lead_days: number;
  readonly fields: readonly Field[];
}

/**
 * Required unless `more` says otherwise, since that is spread last.
 */
const field = (
  key: string,
  type: Field['type'],
  label_ar: string,
  label_en: string,
  more: Partial<Field> = {},
): Field => ({ key, type, label_ar, label_en, required: true, ...more });
const side = (key: string, ar: string, en: string, more?: Partial<Field>) =>
  field(key, 'number', ar, en, { unit: 'cm', min: 1, max: 2000, ...more });
const choice = (key: string, ar: string, en: string, ...options: string[]) => field(key, 'enum', ar, en, { options });

const SIZE = [side('width_cm', 'العرض', 'Width'), side('height_cm', 'الارتفاع', 'Height')];
const QUANTITY = field('quantity', 'integer', 'العدد', 'Quantity', { min: 1, max: 100_000 });
const REFERENCES = field('references', 'attachment', 'صور أو فيديو للتوضيح', 'Examples', { required: false });
const RATIO = choice('ratio', 'الأبعاد', 'Ratio', '1:1', '4:5', '9:16', '16:9');
const FINISH = choice('finish', 'الطلاء', 'Finish', 'matte', 'gloss', 'uv_spot', 'none');

/**
 * Puts REFERENCES after the given fields, so each category built here takes optional examples.
 */
const category = (code: string, ar: string, en: string, min_lead_days: number, ...fields: Field[]): Category => ({
  code,
  label: { ar, en },
  min_lead_days,
  fields: [...fields, REFERENCES],
});

export const CATEGORIES: readonly Category[] = [
  category(
    'display_stand',
    'ستاند عرض',
    'Display stand',
    3,
    choice('placement', 'مكان الستاند', 'Where it stands', 'window', 'counter', 'floor'),
    ...SIZE,
    side('depth_cm', 'العمق', 'Depth', { required: false, required_if: { placement: 'floor' } }),
    QUANTITY,
  ),
  category(
    'poster_banner',
    'بوستر أو بانر',
    'Poster or banner',
    2,
    choice('use', 'وين ينحط', 'Where it hangs', 'indoor', 'outdoor', 'rollup'),
    ...SIZE,
  ),
  category(
    'brochure_flyer',
    'بروشور',
    'Brochure',
    3,
    field('page_count', 'integer', 'عدد الصفحات', 'Pages', { min: 1, max: 64 }),
    choice('copy', 'النص', 'The text', 'ready', 'needs_writing'),
  ),
  category('social_post', 'منشور سوشيال', 'Social post', 1, RATIO),
  category('video_reel', 'فيديو أو ريل', 'Video or reel', 5, RATIO),
  category(
    'shelf_material',
    'مواد رف',
    'Shelf material',
    3,
    choice('shape', 'الشكل', 'Shape', 'talker', 'wobbler', 'strip'),
    QUANTITY,
  ),
  category(
    'bag_packaging',
    'أكياس وعلب',
    'Bags and boxes',
    5,
    choice('shape', 'الشكل', 'Shape', 'carton_bag', 'shopping_bag', 'gift_box', 'display_box', 'shipper'),
    ...SIZE,
    FINISH,
  ),
  category(
    'signage',
    'لافتة',
    'Signage',
    4,
    ...SIZE,
    field('site_photo', 'attachment', 'صورة المكان', 'Photo of the place'),
  ),
  category(
    'business_card',
    'كارت شخصي',
    'Business card',
    1,
    field('full_name', 'text', 'الاسم الكامل', 'Full name', { min_length: 5 }),
    QUANTITY,
  ),
  category('calendar', 'روزنامة', 'Calendar', 7, choice('shape', 'الشكل', 'Shape', 'wall', 'desk')),
  category('other', 'شي ثاني', 'Something else', 2),
];

export const PRINT_TYPES: readonly Category[] = [
  category('poster_print', 'طباعة بوستر', 'Poster print', 2, ...SIZE, QUANTITY),
  category('brochure_print', 'طباعة بروشور', 'Brochure print', 3, FINISH, QUANTITY),
];

/**
 * Written without category(), which would add the REFERENCES field. The 'social_post' entry in
 * CATEGORIES has the same code, so the code alone does not tell the two apart.
 */
export const READY_POST: Category = {
  code: 'social_post',
  label: { ar: 'منشور جاهز', en: 'Ready post' },
  min_lead_days: 0,
  fields: [],
};

function faultOf(
  { key, type, options, min = 0, max = Infinity, min_length: least = 0, ...spec }: Field,
  values: Json,
): string | null {
  const value = values[key];
  // With placement 'floor' the stand's depth_cm is needed; with 'counter' it may be left out, but
  // a depth that is given must still lie within 1 to 2000.
  const isNeeded = spec.required_if
    ? Object.entries(spec.required_if).every(([other, wanted]) => values[other] === wanted)
    : spec.required;
  // Neither 0 nor null counts as missing: a quantity of 0 fails its minimum of 1, and null fails
  // the check of its type.
  if (value === undefined || value === '') return isNeeded ? 'required' : null;
  if (type === 'enum') return options?.some((option) => option === value) ? null : 'invalid';
  // Anything but a string is 'too_short' as well. A full name of 4 characters fails its minimum of
  // 5.
  if (type === 'text') return typeof value === 'string' && value.length >= least ? null : 'too_short';
  // A quantity of 2.5 fails Number.isInteger, while a width of 2.5 passes. A number sent as text
  // is invalid for both.
  return typeof value === 'number' && value >= min && value <= max && (type === 'number' || Number.isInteger(value))
    ? null
    : 'invalid';
}

/** What is wrong with the answers, named below `prefix`. */
export const answerFaults = ({ fields }: Category, values: Json, prefix: string): FieldError[] =>
  fields
    .filter(({ type }) => type !== 'attachment')
    .flatMap((spec) => faults({ [`${prefix}.${spec.key}`]: faultOf(spec, values) }));
