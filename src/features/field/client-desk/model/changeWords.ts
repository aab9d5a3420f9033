/*
 * Makes the texts that an approver reads about a change request and about possible twins. Names
 * and notes are isolated, so that Arabic and Latin text can share a line without disturbing each
 * other's order. fieldRows joins two sources: the rows that profileChangeRows makes, and rows
 * built here for the keys it leaves over. A location row takes its label from placeTitle, which
 * tells a moved pin from an added place.
 */
import { isRecord, textOf } from '@/core/feature/parse';
import { isolate, isolateNumber, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { Point } from '@/core/format/metresBetween';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import type { Translate } from '@/core/lang/i18n';

import { attrText, PROFILE_KEYS, profileChangeRows } from '../../client-file/profileKeys';
import type { ClientChangeRequest } from '../../clientbook/clientChanges';
import { metres, pointIn } from '../data/evidence';
import type { SimilarClient } from '../data/waitingClient';
import { wantedPlace } from './changeGroups';

/**
 * Six decimals are about a tenth of a metre of latitude. A point at 33.001 and 44 reads
 * "33.001000, 44.000000".
 */
export const formatCoords = ({ lat, lng }: Point): string => `${lat.toFixed(6)}, ${lng.toFixed(6)}`;
/**
 * Expects an index from 0 to 25, which gives A to Z.
 */
export const pinLetter = (index: number): string => String.fromCharCode(65 + index);
export const metaLine = (parts: readonly (string | null)[]): string =>
  joined(...parts.map((part) => part && isolate(part))) ?? '';
export const quoted = (note: string | null): string | null => note && `«${isolateText(note)}»`;

/**
 * A kind that has no text is shown as it came.
 */
export const kindName = (ctx: ViewContext, kind: string | null): string | null =>
  kind && (serverText(ctx, `addClient.kind.${kind}`) ?? kind);

/** Whether the request moves the pin or adds a place. */
export function placeTitle(t: Translate, request: ClientChangeRequest): string {
  const { isNewClinic, label } = wantedPlace(request);
  if (!isNewClinic) return t('clientChange.movePin');
  return label ? t('clientChange.addClinicNamed', { label: isolateText(label) }) : t('clientChange.addClinic');
}

/**
 * The reason goes before the level: a twin with the same phone is worded by its phone even if its
 * level is 'certain'. An unknown or absent level ends as 'possibleDup'.
 */
function twinKey({ reason, level }: SimilarClient) {
  if (reason === 'same_phone') return 'twinSamePhone';
  if (reason === 'same_name_province') return 'twinSameName';
  return level === 'certain' ? 'twinCertain' : level === 'probable' ? 'twinProbable' : 'possibleDup';
}

export const twinLine = (t: Translate, twin: SimilarClient, requester: string | null): string =>
  joined(
    t(`clientChange.${twinKey(twin)}`, { name: isolateText(twin.name), m: metres(twin.distance_m) }),
    twin.on_list ? t('clientChange.twinOnList', { name: isolateText(requester ?? '') }) : null,
  ) ?? '';

export interface FieldRow {
  readonly key: string;
  readonly label: string;
  readonly now: string | null;
  /**
   * Cannot be null; a value that is cleared or cannot be shown stands as '—'.
   */
  readonly next: string;
}

/** A row for every key of the request, also one that it clears or that is unknown here: nothing is approved unseen. */
export function fieldRows(
  ctx: ViewContext,
  request: ClientChangeRequest,
  specialityName: (code: string) => string,
): FieldRow[] {
  const [{ t }, { changes, old }] = [ctx, request];
  // These rows are made first, because the keys they cover decide which ones are left for the rows
  // below.
  const set = profileChangeRows(changes, old, t).map(({ key, labelKey, from, to }) => ({
    key,
    label: t(labelKey),
    now: from,
    next: to,
  }));

  // Null means that there is nothing to show: it stays null under now and becomes '—' under next.
  // For a location the whole old record is passed in, since the old lat and lng lie directly in it
  // and not under a location key.
  function shown(key: string, value: unknown): string | null {
    if (key === 'location') {
      const point = pointIn(value);
      return point && isolateNumber(formatCoords(point));
    }
    if (key === 'vendaro' && isRecord(value))
      return t(value['on'] === true ? 'clientChange.linkAccount' : 'clientChange.unlinkAccount', {
        name: isolateText(textOf(value['name']) ?? ''),
      });
    const text = attrText(key, value, t);
    return text && (key === 'speciality' ? specialityName(text) : key === 'phone' ? isolateNumber(text) : text);
  }
  // Falls back to the bare key when no text exists, so an unknown key such as colour is still
  // named.
  function labelOf(key: string): string {
    if (key === 'location') return placeTitle(t, request);
    const isAttribute = PROFILE_KEYS.some((known) => known === key);
    return serverText(ctx, isAttribute ? `clientProfile.attr.${key}` : `clientChange.field.${key}`) ?? key;
  }
  // Whatever has no row yet gets one here. That is how a best_time cleared to null still shows its
  // old hour next to '—'.
  const rest = Object.keys(changes).filter((key) => !set.some((row) => row.key === key));
  return [
    ...rest.map((key) => ({
      key,
      label: labelOf(key),
      now: shown(key, key === 'location' ? old : old[key]),
      next: shown(key, changes[key]) ?? '—',
    })),
    ...set,
  ];
}
