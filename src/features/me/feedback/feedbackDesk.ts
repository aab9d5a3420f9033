import { createStore } from 'zustand/vanilla';

import { lastValue } from '@/core/feature/lastValue';
import type { TextKey } from '@/core/lang/i18n';
import { cryptoUuid } from '@/core/storage/randomValues';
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
import { loadMyFeedback, sendFeedback } from './sendFeedback';

export interface FeedbackDraft {
  readonly kind: FeedbackKind | null;
  readonly body: string;
  readonly media: readonly FeedbackMedia[];
  readonly clientUuid: string;
}

export interface FeedbackState {
  readonly draft: FeedbackDraft;
  /** Of the files, from 0 to 1; null while nothing is being sent. */
  readonly progress: number | null;
  /** Key of the text about what went wrong. */
  readonly notice: TextKey | null;
  /** The last draft has arrived, and nobody has begun another. */
  readonly sent: boolean;
  /** What was sent before; null until the server has told. */
  readonly mine: readonly MyFeedbackItem[] | null;
}

interface Ports {
  sendFeedback: typeof sendFeedback;
  loadMyFeedback: typeof loadMyFeedback;
  pickers: Pick<Pickers, 'allowCamera' | 'allowLibrary' | 'choosePhotos' | 'chooseVideo' | 'recordVideo'>;
  sizeOfUri(uri: string): number | null;
  newUuid(): string;
}

/**
 * Where one employee writes to the app's owners. It outlives the screen: a long upload goes on, and a draft that was left
 * is there again.
 */
export function createFeedbackDesk(ports: Ports) {
  const fresh = (): FeedbackDraft => ({ kind: null, body: '', media: [], clientUuid: ports.newUuid() });
  const store = createStore<FeedbackState>(() => ({
    draft: fresh(),
    progress: null,
    notice: null,
    sent: false,
    mine: null,
  }));
  const { getState, setState } = store;
  /** The draft was sent, and nobody knows whether it arrived. */
  let wasTried = false;

  function edit(change: Partial<FeedbackDraft>): void {
    const { draft, progress } = getState();
    if (progress !== null) return;
    // for a known UUID the server keeps what it has, and the correction would be lost
    const clientUuid = wasTried ? ports.newUuid() : draft.clientUuid;
    wasTried = false;
    setState({ draft: { ...draft, ...change, clientUuid }, sent: false });
  }

  /** What does not fit is left out, and the first reason stays on the screen. */
  function addAssets(assets: readonly ChosenFile[], kind: MediaKind): void {
    const media = [...getState().draft.media];
    let notice: TextKey | null = null;
    for (const { uri, mime: reported, size: told, durationMs } of assets) {
      const mime = mediaMime(kind, reported, uri);
      const size = told || (ports.sizeOfUri(uri) ?? 0);
      const problem = mediaProblem({ kind, mime, size }, countMedia(media));
      if (mime && !problem) media.push({ kind, uri, mime, size, duration: durationMs ? durationMs / 1000 : null });
      else notice ??= `feedback.err_${problem ?? 'wrong_type'}_${kind}`;
    }
    edit({ media });
    setState({ notice });
  }

  async function pick(kind: MediaKind, from: 'camera' | 'library', open: () => Promise<readonly ChosenFile[]>) {
    setState({ notice: null });
    const { allowCamera, allowLibrary } = ports.pickers;
    try {
      if (!(await (from === 'camera' ? allowCamera() : allowLibrary())))
        return setState({ notice: `feedback.err_permission_${from}` });
      const assets = await open();
      if (assets.length > 0) addAssets(assets, kind);
    } catch {
      setState({ notice: 'feedback.err_picker' });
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
    /** Somebody has come to the page. */
    open(): void {
      if (getState().progress === null) setState({ notice: null, sent: false });
      void load();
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
      const { kind, ...rest } = draft;
      if (progress !== null || !canSend(draft.body, kind)) return;
      setState({ progress: 0, notice: null });
      wasTried = true;
      const outcome = await ports.sendFeedback({ ...rest, kind }, (share) => setState({ progress: share }));
      if (outcome.kind !== 'done') return setState({ progress: null, notice: `feedback.err_${outcome.kind}` });
      wasTried = false;
      setState({ progress: null, draft: fresh(), sent: true });
      await load();
    },
  };
}

export type FeedbackDesk = ReturnType<typeof createFeedbackDesk>;

/** One for each employee: the next one finds neither draft nor list. */
export const feedbackDeskOf = lastValue((_owner: string | null) =>
  createFeedbackDesk({
    sendFeedback,
    loadMyFeedback,
    pickers,
    sizeOfUri: (uri) => files.sizeOfUri(uri),
    newUuid: cryptoUuid,
  }),
);
