import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';
import { realWritePorts } from '@/core/feature/writePorts';
import { viewContext } from '@/core/format/viewContext';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { readCached } from '@/core/storage/readCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { drainOutbox } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { actingCacheKey, actingPorts } from '@/features/design/behalf/actingSource';
import { filingWrite } from '@/features/design/behalf/filingWrite';
import { catalogRead, OVERVIEW_READ } from '@/features/design/desk/apiPaths';
import { categoryOf, parseCatalog } from '@/features/design/desk/catalog';
import {
  createDesignSource,
  type DesignSource,
  realDesignSource,
  realStudioSource,
} from '@/features/design/desk/designSource';
import { emptyBoost, emptyItem } from '@/features/design/plans/boostRules';
import { boostWrite } from '@/features/design/plans/planWrites';
import { formOf, type RequestForm } from '@/features/design/request/requestForm';
import { sendRequest } from '@/features/design/request/sendRequest';
import { studioWrites } from '@/features/design/studio/studioWrites';
import { files } from '@/platform/files/files';

import { CARDEVA, idOf, personOf, type Who } from '../people';
import { monthAt } from '../sampleTime';
import { signedInApp } from '../signedInApp';
import { designRequestsOf } from './designRequest';
import { boostsOf } from './planRecords';

let app: Awaited<ReturnType<typeof signedInApp>>;

async function enter(who: Who): Promise<void> {
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(who);
  await fetchBootstrap(); // a phone that was never online is locked
  useSyncStore.setState({ isOnline: true });
}
beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(realWritePorts, 'drainSoon').mockImplementation(() => void drainOutbox());
});
afterEach(async () => {
  setGraceSessionKind('legacy');
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  useSyncStore.setState(useSyncStore.getInitialState());
  bootDecided.reset();
  await app.stop();
  vi.restoreAllMocks();
});

function file(name: string, mime: string) {
  files.write(`cache/${name}`, new Uint8Array(40));
  return { uri: files.uri(`cache/${name}`), name, mime, size: 40, key: name, seconds: 1 };
}

async function catalogOf(source: DesignSource) {
  const outcome = await source.load(catalogRead(CARDEVA.id));
  return outcome.kind === 'fresh' ? parseCatalog(outcome.body) : null;
}

/** The form's last step, for a sign that needs a photo. */
async function signForm(source: DesignSource) {
  const category = categoryOf(await catalogOf(source), 'signage')!;
  const form: RequestForm = {
    ...formOf({ brand_id: CARDEVA.id, category: 'signage', description: 'لافتة للصيدلية', brand_level: true }),
    values: { width_cm: '300', height_cm: '80' },
    files: { site_photo: [file('site.jpg', 'image/jpeg')] },
    date: category.earliest,
  };
  return { category, form };
}
const base = { ctx: viewContext(Date.now()), source: realDesignSource, acting: null };
const rest = { voice: null, cameBack: null, onProgress: () => undefined };
const waiting = () => realWritePorts.outbox().filter((row) => row.entity === 'design_request.create');

test('a request that is refused twice arrives once, as it was corrected, with one photo', async () => {
  await enter(1025);
  const { category, form } = await signForm(realDesignSource);
  expect(await sendRequest({ ...rest, base, category, form: { ...form, values: {} } })).toMatchObject({
    kind: 'refused',
    fields: [{ field: 'field_values.width_cm' }, { field: 'field_values.height_cm' }],
    row: null,
  });
  expect(waiting()).toEqual([]);

  const late = await sendRequest({ ...rest, base, category, form: { ...form, date: '2020-01-01' } });
  const cameBack = late.kind === 'refused' ? late.row : null;
  const corrected = { ...form, brandLevel: false, productIds: ['CARD-10'] };
  expect(await sendRequest({ ...rest, base, category, form: corrected, cameBack })).toMatchObject({ kind: 'done' });
  const [write, ...others] = app.controls.writes();
  expect([others, write?.payload]).toEqual([
    [],
    expect.objectContaining({ product_ids: ['CARD-10'], attachments: { site_photo: [expect.any(String)] } }),
  ]);
  expect(write?.payload).not.toHaveProperty('brand_level');
});

test('a request that came back goes as another type, with the files of that one, and is not left behind', async () => {
  await enter(1025);
  const { category, form } = await signForm(realDesignSource);
  const late = await sendRequest({ ...rest, base, category, form: { ...form, date: '2020-01-01' } });
  const cameBack = late.kind === 'refused' ? late.row : null;
  const other = categoryOf(await catalogOf(realDesignSource), 'other')!;
  const plain = { ...form, category: 'other', values: {}, files: {}, date: other.earliest };
  expect(await sendRequest({ ...rest, base, category: other, form: plain, cameBack })).toMatchObject({ kind: 'done' });
  expect(waiting().map(({ status }) => status)).toEqual(['done']);
  expect(app.controls.writes()).toMatchObject([{ payload: { category: 'other' } }]);
  expect(app.controls.writes()[0]?.payload).not.toHaveProperty('attachments');
});

test("a designer files in a colleague's name, and keeps that person's answers apart", async () => {
  await enter(1045);
  const card = idOf(1001);
  const source = createDesignSource(actingPorts(realReadPorts, card, ['design.requests']));
  realReadPorts.writeCached(idOf(1045), OVERVIEW_READ, { account: 'own' });
  expect(source.peek(OVERVIEW_READ)).toBeNull();
  expect(await source.load(OVERVIEW_READ)).toMatchObject({ body: { account: { name: { en: 'Layla Sami' } } } });
  expect([OVERVIEW_READ, actingCacheKey(card, OVERVIEW_READ)].map((key) => readCached(idOf(1045), key))).toEqual([
    expect.objectContaining({ body: { account: 'own' } }),
    expect.anything(),
  ]);

  const acting = { card, source, name: { ar: '', en: '' }, change: () => undefined, filed: () => undefined };
  const voice = file('note.m4a', 'audio/mp4');
  const sign = await signForm(source);
  const filing = { ...rest, ...sign, base: { ...base, source, acting }, voice };
  const late = await sendRequest({ ...filing, form: { ...sign.form, date: '2020-01-01' } });
  expect(waiting().map(({ status }) => status)).toEqual(['failed']);
  const sent = await sendRequest({ ...filing, cameBack: late.kind === 'refused' ? late.row : null });
  expect(waiting().map(({ status }) => status)).toEqual(['done']);
  expect(sent).toMatchObject({ kind: 'done', voiceFailed: false });
  const filed = designRequestsOf(app.state).find(({ id }) => sent.kind === 'done' && id === sent.id);
  expect([filed?.requester.no, filed?.voice]).toEqual([1001, expect.any(String)]);
});

test('a design goes up once, however often its delivery gets no answer', async () => {
  await enter(1045);
  const request = designRequestsOf(app.state).find(({ kind, status }) => kind === 'design' && status === 'accepted')!;
  const [send, picked] = [createSender(), [file('final.pdf', 'application/pdf')]];
  const deliver = () => send(studioWrites(realStudioSource, request.id).newVersion(1, picked, '', () => undefined));
  app.controls.fail({ path: `/design/studio/requests/${request.id}/versions`, applied: true, status: 502, times: 2 });
  expect([await deliver(), await deliver(), await deliver()].map(({ kind }) => kind)).toEqual([
    'unsure',
    'unsure',
    'done',
  ]);
  expect(app.controls.requests({}).filter(({ method }) => method === 'PUT')).toHaveLength(1);
  expect(request.versions).toMatchObject([{ files: [{}] }]);
});

test('what was filed for the wrong person, without an answer, is found with that person', async () => {
  await enter(1045);
  const [layla, dina] = [1001, 1025].map(idOf);
  const source = createDesignSource(actingPorts(realReadPorts, layla!, ['design.requests']));
  const day = categoryOf(await catalogOf(source), 'other')?.earliest;
  const fileFor = (card: string) =>
    filingWrite(realStudioSource, {
      on_behalf_of: card,
      brand_id: CARDEVA.id,
      kind: 'design',
      type: 'other',
      notes: 'A poster for the pharmacies',
      due_date: day!,
      details: { product_ids: [], brand_level: true },
    });
  const form = createSender();
  app.controls.fail({ path: '/design/studio/requests', method: 'POST', status: 504, applied: true });
  expect([await form(fileFor(layla!)), await form(fileFor(dina!))]).toMatchObject([
    { kind: 'unsure' },
    { kind: 'earlier' },
  ]);
});

test('a boost without an answer is paid once, also where the account has its name in one language', async () => {
  await enter(1025);
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, request: RequestInit) => {
    const response = await fetch(url, request);
    if (!url.includes(OVERVIEW_READ)) return response;
    const body = (await response.json()) as { account: { name: unknown } };
    return Response.json({ ...body, account: { ...body.account, name: personOf(app.state, 1025).name.ar } });
  });
  const data = { month: monthAt(app.state), boosts: [], brands: [], posts: [], campaigns: [] };
  const items = [{ ...emptyItem('a'), source: 'link', url: 'https://tarvo.example/1', amount: '20' }] as const;
  const draft = { ...emptyBoost('a'), brandId: CARDEVA.id, items, duration: '3d' } as const;
  const before = boostsOf(app.state).length;
  const form = createSender();
  app.controls.fail({ path: '/design/boosts', method: 'POST', status: 504, applied: true });
  for (const kind of ['unsure', 'done'])
    expect(await form(boostWrite(realDesignSource, draft, data, new Map()))).toMatchObject({ kind });
  expect(boostsOf(app.state)).toHaveLength(before + 1);
});
