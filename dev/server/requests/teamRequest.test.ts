/*
 * Checks team requests from the phone's own sending code down to the server, then the summaries
 * that reports are made of. The first test needs a signed-in manager and goes through draft,
 * filing, refusal of a duplicate and the voice note, in that order, since the note hangs on the id
 * that filing returned. The second works on a bare state without any server.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { setGraceSessionKind, writeGrace } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { drainOutbox } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { fetchReport, fetchVoiceUrl, parseReport } from '@/features/hr/team-report/report';
import { realOutboxPorts } from '@/features/requests/servicesEnv';
import { fetchPeople } from '@/features/requests/team/data/people';
import { attachVoiceNote, sendTeamRequest } from '@/features/requests/team/data/sendTeamRequest';
import { EMPTY_TEAM_DRAFT, type TeamRequestDraft } from '@/features/requests/team/data/teamRequest';
import { files } from '@/platform/files/files';

import { areas } from '../areas';
import { createState } from '../createState';
import { type Who, idOf, personOf } from '../people';
import { signedInApp } from '../signedInApp';
import { summaryOf, TEXTS } from './subjectReport';

const DAY_MS = 86_400_000;
let server: Awaited<ReturnType<typeof signedInApp>> | undefined;

/**
 * Signs in first, then opens a day of grace and marks the app online. The server is kept in the
 * shared variable so that the teardown can stop it.
 */
async function enter(who: Who) {
  server = await signedInApp(who);
  const now = Date.now();
  writeGrace({ until: now + DAY_MS, lenMs: DAY_MS, maxServerTime: now });
  setGraceSessionKind('card');
  useSyncStore.setState({ isOnline: true });
  return server;
}
beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());
afterEach(async () => {
  setGraceSessionKind('legacy');
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  useSyncStore.setState(useSyncStore.getInitialState());
  await server?.stop();
});

const ports = { ...realOutboxPorts, drainSoon: () => void drainOutbox() };
const send = (draft: TeamRequestDraft) => sendTeamRequest(ports, draft, Date.now());

test('a manager files a request with a voice note, and a second one of the kind is refused at its field', async () => {
  const { controls } = await enter(1002);
  const people = await fetchPeople();
  const direct = people.findIndex((person) => !person.direct);
  // Nobody who reports directly to the caller may come after the first person who does not, so
  // direct reports are listed first.
  expect(people.slice(direct).some((person) => person.direct)).toBe(false);
  const ali = people.find(({ id }) => id === idOf(1007)) ?? null;
  // A gift without an amount: the app itself turns it down, and nothing is sent.
  const gift = { ...EMPTY_TEAM_DRAFT, person: ali, kind: 'gift', reason: 'زواجه', occasion: 'زواج' } as const;
  expect(await send(gift)).toEqual({ kind: 'not_sent', code: 'invalid' });

  // The amount is typed in Arabic digits and has to arrive as the number 250000. The title belongs
  // to another kind, so it must be missing from the payload.
  const whole = { ...gift, amountDigits: '٢٥٠٠٠٠', newTitle: 'left over' };
  const sent = await send(whole);
  const id = sent.kind === 'done' ? sent.id : null;
  expect(controls.writes().at(-1)?.payload).toEqual({
    subject_employee_id: idOf(1007),
    kind: 'gift',
    reason: 'زواجه',
    occasion: 'زواج',
    amount_iqd: 250_000,
  });
  // The first gift for this person still waits for a decision, which is what makes the second a
  // duplicate.
  expect(await send(whole)).toMatchObject({ kind: 'failed', fields: [{ field: 'kind', code: 'duplicate_open' }] });

  files.write('cache/note.m4a', new Uint8Array(40));
  const note = { uri: files.uri('cache/note.m4a'), mime: 'audio/mp4', size: 40, name: 'note.m4a', seconds: 1 };
  // Only the first attempt fails: the same note goes through when it is attached again, and until
  // then there is no link to hear it.
  controls.fail({ path: '/team-requests/*/intent', status: 500 });
  expect(await attachVoiceNote(id ?? '', note)).toBe('failed');
  expect(await fetchVoiceUrl(id ?? '')).toBeNull();
  expect(await attachVoiceNote(id ?? '', note)).toBe('done');
  expect(await fetchVoiceUrl(id ?? '')).toMatch(/^http/);
  // Whoever filed the request may hear the note, yet may not read the report on the person.
  await expect(fetchReport(id ?? '', 'last6')).rejects.toMatchObject({ status: 403 });
  // Two, for the whole draft sent twice; the one without an amount never got this far.
  expect(controls.requests({ path: '/mutations' }).length).toBe(2);
});

test('a report says how somebody works, or why nobody can tell', () => {
  const state = createState(areas, Date.now, 1);
  const reportOf = (who: Who) =>
    parseReport({ summary: summaryOf(state, personOf(state, who), 'last6', TEXTS.en) })?.summary;
  expect(reportOf(1003)).toMatchObject({ status: 'scored', promotion: 'Ready for a larger role', weakFlag: false });
  expect(reportOf(1007)).toMatchObject({ status: 'scored', promotion: null, weakFlag: true });
  // Three different reasons for having no score: each has its own status, a null score and no weak
  // flag.
  const others = [1061, 1011, 1050].map((who) => reportOf(who));
  expect(others.map((each) => [each?.status, each?.score, each?.weakFlag])).toEqual([
    ['too_early', null, false],
    ['no_data', null, false],
    ['not_measurable', null, false],
  ]);
});
