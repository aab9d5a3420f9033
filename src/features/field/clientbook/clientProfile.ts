/*
 * Gives a client's profile from the server, or from the phone when the network fails. One parser,
 * parseProfile, reads the server's answer, the saved copy and a body put together from the pack's
 * record, so they all come out in one shape. fetchClientProfile saves each readable answer under
 * the owner who asked for it, and offlineProfile reads that copy back later. What these two return
 * has passed through withUnsent, while the saved copy stays as the server sent it. The hook shows
 * that copy until the query has answered.
 */
import { skipToken } from '@tanstack/react-query';
import { useMemo } from 'react';

import {
  type JsonRecord,
  membersOf,
  numberOf,
  oneOf,
  recordOf,
  recordOrNull,
  recordsOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { dropCachedKey, readCached, writeCached } from '@/core/storage/readCache';

import { clientApi, crmBff } from '../base/crmBff';
import { pendingCreateOp } from '../base/pendingCreateOp';
import { errStatus, isNetworkError } from '../base/requestErrors';
import { profileKey } from './clientKeys';
import { packClient } from './fieldPack';
import type { PackClient } from './packClient';
import { newestAttrs, withUnsent } from './sending/withUnsent';

/**
 * Stands in when a profile has no readable attrs, so the card still finds each key. It is one
 * shared object for all such profiles and must not be changed in place.
 */
export const EMPTY_ATTRS: JsonRecord = {
  doctor_type: null,
  cooperative: null,
  sees_reps: null,
  best_time: null,
  updated_at: null,
  updated_by: null,
};

/** The id of one that is still queued begins with "local:". */
const parseNote = (note: JsonRecord) => ({
  ...membersOf(note, textOrEmpty, ['id', 'body', 'at', 'by']),
  mine: note['mine'] === true,
  brand: textOf(note['brand']),
});

/**
 * Only a missing client_id makes a body unreadable. Other members fall back, for example an
 * unknown kind to 'other' and a flag that is not exactly true to false, which lets offlineProfile
 * pass a body of just a few members.
 */
function parseProfile(body: unknown) {
  const profile = recordOf(body);
  const id = textOf(profile['client_id']);
  if (!id) return null;
  return {
    client_id: id,
    kind: oneOf(profile['kind'], ['pharmacy', 'beauty_center', 'store', 'doctor']) ?? ('other' as const),
    class: textOf(profile['class']),
    attrs: recordOrNull(profile['attrs']) ?? EMPTY_ATTRS,
    contact: membersOf(recordOf(profile['contact']), textOf, ['phone', 'whatsapp']),
    /** Otherwise an edit is a request, which a manager decides. */
    can_edit_direct: profile['can_edit_direct'] === true,
    can_see_spent: profile['can_see_spent'] === true,
    /** Newest first. */
    notes: recordsOf(profile['notes'], parseNote),
    flags: recordsOf(profile['flags'], (flag) => membersOf(flag, textOrEmpty, ['id', 'reason', 'note', 'by', 'at'])),
    adoption: recordsOf(profile['adoption'], (row) => ({
      ...membersOf(row, textOrEmpty, ['brand_id', 'brand']),
      stage: numberOf(row['stage']),
      mine: row['mine'] === true,
    })),
    links: recordsOf(profile['links'], (link) => ({
      ...membersOf(link, textOrEmpty, ['client_id', 'kind', 'name', 'area']),
      value_3m: numberOf(link['value_3m']),
    })),
    // each of these is read by the card that draws it
    ...membersOf(profile, recordOrNull, ['pending', 'vendaro', 'points', 'returns', 'spent']),
  };
}

export interface ClientProfile extends Readonly<NonNullable<ReturnType<typeof parseProfile>>> {
  /** Only on the phone's copy: when the server sent it; null when it is made of the pack's record. */
  readonly offline?: { readonly saved_at: string | null };
}
export type ClientNote = ClientProfile['notes'][number];

const copyKey = (id: string) => `field:profile:${id}`;

/**
 * The copy is the raw body, so it is parsed again on every read. One without a readable id counts
 * as no copy.
 */
function savedProfile(id: string) {
  const entry = readCached(getOfflineOwner(), copyKey(id));
  const profile = parseProfile(entry?.body);
  return entry && profile && { profile, at: entry.received_at };
}

/**
 * The order of the tests decides when the two fields disagree: kind 'store' with client_type
 * 'pharmacy' gives 'pharmacy', and no kind with client_type 'clinic' gives 'doctor'.
 */
function kindOf({ kind, client_type: type }: PackClient): string {
  if (kind === 'pharmacy' || type === 'pharmacy') return 'pharmacy';
  if (kind === 'beauty_center' || kind === 'store') return kind;
  return kind === 'doctor' || type === 'doctor' || type === 'clinic' ? 'doctor' : 'other';
}

export function offlineProfile(id: string): ClientProfile | null {
  const [saved, client] = [savedProfile(id), packClient(id)];
  // A saved answer knows more than the pack's record, so it wins. Only its attrs are weighed
  // against those of the pack.
  if (saved) {
    const attrs = newestAttrs(saved.profile.attrs, client?.attrs);
    return withUnsent(id, { ...saved.profile, attrs, offline: { saved_at: saved.at } });
  }
  // With no saved copy, the few members that the pack knows go through the same parser.
  // can_see_spent is not among them and so comes out false.
  const made =
    client &&
    parseProfile({
      client_id: client.id,
      kind: kindOf(client),
      class: client.class,
      attrs: client.attrs,
      contact: { phone: client.phone },
      can_edit_direct: true,
    });
  return made && withUnsent(id, { ...made, offline: { saved_at: null } });
}

export async function fetchClientProfile(id: string): Promise<ClientProfile> {
  // A client whose pack record has a pending_op_id is answered from the phone, without a request.
  const unborn = packClient(id)?.pending_op_id ? offlineProfile(id) : null;
  if (unborn) return unborn;
  // Remembered before the request, because the account can change while it is under way. The copy
  // is dropped or written only if the owner is still the same, so one account's answer never lands
  // under another.
  const asker = getOfflineOwner();
  let body: unknown;
  try {
    body = await crmBff(clientApi(id, 'profile'));
  } catch (error) {
    // it may hold what was spent on the client
    if (errStatus(error) === 403 && asker === getOfflineOwner()) dropCachedKey(asker, copyKey(id));
    // Only a network failure falls back to the phone. A refusal such as 403 reaches the caller as
    // an error, even if the pack could still make a profile.
    const kept = isNetworkError(error) ? offlineProfile(id) : null;
    if (kept) return kept;
    throw error;
  }
  const profile = parseProfile(body);
  if (!profile) throw new Error('client_profile_unreadable');
  // Written after the parse, so an unreadable answer cannot replace a good copy, and before
  // withUnsent, so the copy holds nothing unsent.
  if (asker === getOfflineOwner()) writeCached(asker, copyKey(id), body);
  return withUnsent(id, profile);
}

export function useClientProfile(id: string | null | undefined) {
  // Worked out once for each id, so a copy written later does not change it. It carries no
  // `offline` member, and isFromPhone therefore does not count it as the phone's.
  const placeholderData = useMemo(() => {
    const saved = id && savedProfile(id);
    return saved ? withUnsent(id, saved.profile) : undefined;
  }, [id]);
  return useQueryRead<ClientProfile>(
    {
      queryKey: profileKey(id),
      queryFn: id ? () => fetchClientProfile(id) : skipToken,
      staleTime: 60_000,
      placeholderData,
      meta: { persist: false }, // a second copy would outlive the dropping of the first
    },
    { isFromPhone: ({ client_id, offline }) => offline !== undefined && !pendingCreateOp(client_id) },
  );
}
