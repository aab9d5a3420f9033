import type { TextKey } from '@/core/lang/i18n';
import { reasonKey } from '@/features/field/flagReason';

import type { FoundersCopy } from './copy';

/** Why a visit was flagged, in the words of the field area. It has one for codes that it does not know. */
export const ruleCopy = (code: string | null): FoundersCopy => ({ key: reasonKey(code) as TextKey });
