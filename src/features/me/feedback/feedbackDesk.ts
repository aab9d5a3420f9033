import { createStore } from 'zustand/vanilla';

import { type Failure, localFailure } from '@/core/feature/failureOf';
import { findingOut } from '@/core/feature/findingOut';
import { lastValue } from '@/core/feature/lastValue';
import { createSender, type SendEnd } from '@/core/feature/onlineWrite';
import { oneOf } from '@/core/feature/parse';
import { employeeTurn } from '@/core/feature/perOwner';
import { noticeOf, tellBeside } from '@/core/feature/sendWords';
import { viewContext } from '@/core/format/viewContext';
import { translate } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import { pickers } from '@/platform/pickers/pickers';
import type { ChosenFile, Pickers } from '@/platform/pickers/port';

import {
  canSend,
  countMedia,
  type FeedbackKind,
  type FeedbackMedia,
  MAX_IMAGES,
  type MediaKind,
  mediaMime,
  mediaProblem,
  type MyFeedbackItem,
  VIDEO_MAX_SECONDS,
} from './feedbackRules';
import { feedbackWrite, loadMyFeedback, MEDIA_FAILURES, type SentMedia, uploadMedia } from './sendFeedback';

export interface FeedbackDraft {
  readonly kind: FeedbackKind | null;
  readonly body: string;
  readonly media: readonly FeedbackMedia[];
}

interface FeedbackState {
  readonly draft: FeedbackDraft;
  /** Of the files, from 0 to 1; null while nothing is being sent. */
  readonly progress: number | null;
  /** What went wrong. */
  readonly notice: string | null;
  /** The last draft has arrived, and nobody has begun another. */
  readonly sent: boolean;
  /** What was sent before; null until the server has told. */
  readonly mine: readonly MyFeedbackItem[] | null;
}

interface Ports {
  uploadMedia: typeof uploadMedia;
  send: ReturnType<typeof createSender>;
  loadMyFeedback: typeof loadMyFeedback;
  pickers: Pick<Pickers, 'allowCamera' | 'allowLibrary' | 'choosePhotos' | 'chooseVideo' | 'recordVideo'>;
  sizeOfUri(uri: string): number | null;
}

const EMPTY: FeedbackDraft = { kind: null, body: '', media: [] };

function refusal({ code, status }: Failure): string | null {
  const reason = oneOf(code, MEDIA_FAILURES) ?? (status === 429 ? 'too_many' : status === 422 ? 'media_refused' : null);
  return reason && translate(`feedback.err_${reason}`);
}

/**
 * Where one employee writes to the app's owners. It outlives the screen: a long upload goes on, and a draft that was left
 * is there again.
 */
export function createFeedbackDesk(ports: Ports) {
  const store = createStore<FeedbackState>(() => ({
    draft: EMPTY,
    progress: null,
    notice: null,
    sent: false,
    mine: null,
  }));
  const { getState, setState } = store;
  let isOpen = false;
  /** Files of the draft that the storage has: a lost answer must not cost them once more. */
  const arrived = new Map<string, SentMedia>();

  function edit(change: Partial<FeedbackDraft>): void {
    const { draft, progress } = getState();
    if (progress !== null) return;
    setState({ draft: { ...draft, ...change }, sent: false });
  }

  /** What does not fit is left out, and the first reason stays on the screen. */
  function addAssets(assets: readonly ChosenFile[], kind: MediaKind): void {
    const media = [...getState().draft.media];
    let notice: string | null = null;
    for (const { uri, mime: reported, size: told, durationMs } of assets) {
      const mime = mediaMime(kind, reported, uri);
      const size = told || (ports.sizeOfUri(uri) ?? 0);
      const problem = mediaProblem({ kind, mime, size }, countMedia(media));
      if (mime && !problem) media.push({ kind, uri, mime, size, duration: durationMs ? durationMs / 1000 : null });
      else notice ??= translate(`feedback.err_${problem ?? 'wrong_type'}_${kind}`);
    }
    edit({ media });
    setState({ notice });
  }

  async function pick(kind: MediaKind, from: 'camera' | 'library', open: () => Promise<readonly ChosenFile[]>) {
    setState({ notice: null });
    const { allowCamera, allowLibrary } = ports.pickers;
    try {
      if (!(await (from === 'camera' ? allowCamera() : allowLibrary())))
        return setState({ notice: translate(`feedback.err_permission_${from}`) });
      const assets = await open();
      if (assets.length > 0) addAssets(assets, kind);
    } catch {
      setState({ notice: translate('feedback.err_picker') });
    }
  }

  async function load(): Promise<void> {
    try {
      setState({ mine: await ports.loadMyFeedback() });
    } catch {
      // the list from before stays, and the next visit asks again
    }
  }

  return {
    store,
    edit,
    /** Somebody has come to the page. Returns what to call when they leave it. */
    open(): () => void {
      isOpen = true;
      if (getState().progress === null) setState({ notice: null, sent: false });
      void load();
      return () => void (isOpen = false);
    },
    async addImages(): Promise<void> {
      const room = MAX_IMAGES - countMedia(getState().draft.media).images;
      if (room <= 0) return;
      await pick('image', 'library', async () =>
        (await ports.pickers.choosePhotos({ limit: room, quality: 0.8 })).slice(0, room),
      );
    },
    async addVideo(from: 'camera' | 'library'): Promise<void> {
      const options = { maxSeconds: VIDEO_MAX_SECONDS };
      const { recordVideo, chooseVideo } = ports.pickers;
      await pick('video', from, async () =>
        (await (from === 'camera' ? recordVideo : chooseVideo)(options)).slice(0, 1),
      );
    },
    remove(uri: string): void {
      edit({ media: getState().draft.media.filter((file) => file.uri !== uri) });
    },
    async send(): Promise<void> {
      const { draft, progress } = getState();
      const { kind, body, media } = draft;
      if (progress !== null || !canSend(body, kind)) return;
      setState({ progress: 0, notice: null });
      const turn = employeeTurn();
      const sent = await ports.uploadMedia(media, (share) => setState({ progress: share }), arrived);
      const end: SendEnd =
        typeof sent === 'string'
          ? { kind: 'refused', failure: localFailure('error', sent) }
          : await ports.send(feedbackWrite(kind, body, sent));
      const isRefused = end.kind === 'refused' && end.failure.status === 422; // perhaps for a file that is gone there
      if (end.kind === 'done' || isRefused) arrived.clear();
      const ctx = viewContext(clock.now());
      const notice = noticeOf(ctx, end, refusal);
      setState({ progress: null, notice, ...(notice === null && { draft: EMPTY, sent: true }) });
      // the draft is there again, but who has left the page would not know that it has to be sent
      if (!isOpen && turn === employeeTurn()) tellBeside(ctx, end, notice);
      await load();
    },
  };
}

export type FeedbackDesk = ReturnType<typeof createFeedbackDesk>;

/** One for each employee: the next one finds neither draft nor list. */
export const feedbackDeskOf = lastValue((_owner: string | null) =>
  createFeedbackDesk({
    uploadMedia,
    send: findingOut(createSender()),
    loadMyFeedback,
    pickers,
    sizeOfUri: (uri) => files.sizeOfUri(uri),
  }),
);
