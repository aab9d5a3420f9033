import { files as phoneFiles } from '@/platform/files/files';
import type { Files } from '@/platform/files/port';
import { images as phoneImages } from '@/platform/images/images';
import type { Images } from '@/platform/images/port';
import { pickers as phonePickers } from '@/platform/pickers/pickers';
import type { ChosenFile, PhotoOptions, Pickers } from '@/platform/pickers/port';

export interface PickedFile {
  readonly uri: string;
  readonly mime: string;
  /** In bytes; null when nobody can tell. */
  readonly size: number | null;
  readonly name: string | null;
}

interface PhotoTools {
  /** Null when the user cancels, and when the camera is refused: the caller says something if it has to. */
  camera(options?: PhotoOptions): Promise<PickedFile | null>;
  /** A new file. Its longer side is at most `longEdge`, and the quality runs from 0 to 1. */
  toJpeg(uri: string, longEdge: number, quality: number): Promise<{ uri: string; size: number }>;
  /** How the address of every picked file begins. */
  readonly cacheDir: string;
}

/** For a single attachment. */
export interface AttachPorts extends PhotoTools {
  library(options?: PhotoOptions): Promise<PickedFile | null>;
  pdf(): Promise<PickedFile | null>;
}

/** For several photos. */
export interface PhotoPorts extends PhotoTools {
  /** In the order of choice; empty when the user cancels. */
  libraryMany(limit: number): Promise<PickedFile[]>;
}

interface Phone {
  pickers: Pickers;
  images: Images;
  files: Pick<Files, 'sizeOfUri' | 'cacheUri'>;
}

export const PDF = 'application/pdf';
const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
const XLS = 'application/vnd.ms-excel';

/** What a task may come with. */
export const TASK_FILE_MIMES: readonly string[] = [PDF, XLSX, XLS];
const BY_ENDING: Readonly<Record<string, string>> = { xlsx: XLSX, xls: XLS, pdf: PDF };

/** Some phones call every document "octet-stream", so the name counts where the type says nothing. */
function taskMime({ mime, name }: ChosenFile): string | undefined {
  if (mime && TASK_FILE_MIMES.includes(mime)) return mime;
  return BY_ENDING[/\.(\w+)$/.exec(name ?? '')?.[1]?.toLowerCase() ?? ''];
}

export function createAttachPorts({ pickers, images, files }: Phone) {
  const picked = (file: ChosenFile, mime: string): PickedFile => ({
    ...file,
    mime,
    size: file.size ?? files.sizeOfUri(file.uri),
  });
  const photo = (file: ChosenFile) => picked(file, file.mime ?? 'image/jpeg');
  const firstPhoto = ([file]: readonly ChosenFile[]) => (file ? photo(file) : null);

  function canPickPdf(): boolean {
    try {
      return pickers.hasDocuments();
    } catch {
      return false;
    }
  }
  const document = async (mimes: readonly string[], maxBytes?: number) =>
    canPickPdf() ? (await pickers.chooseDocuments(mimes, { maxBytes }))[0] : undefined;

  const ports: AttachPorts & PhotoPorts = {
    camera: async (options = {}) =>
      (await pickers.allowCamera()) ? firstPhoto(await pickers.takePhoto(options)) : null,
    library: async (options = {}) => firstPhoto(await pickers.choosePhotos({ ...options, limit: 1 })),
    libraryMany: async (limit) => (await pickers.choosePhotos({ limit: Math.max(1, limit) })).map(photo),
    async pdf() {
      const file = await document([PDF]);
      return file ? picked(file, file.mime ?? PDF) : null;
    },
    async toJpeg(source, longEdge, quality) {
      const { uri } = await images.toJpeg(source, longEdge, quality);
      return { uri, size: files.sizeOfUri(uri) ?? 0 };
    },
    get cacheDir() {
      return files.cacheUri();
    },
  };
  return {
    /** Not every build of the app can: the choice is then left out. */
    canPickPdf,
    /**
     * A document for a task: null when the user cancels, and for any other kind of file. One over `maxBytes` may come
     * with its size alone.
     */
    async pickTaskFile(maxBytes?: number): Promise<PickedFile | null> {
      const file = await document(TASK_FILE_MIMES, maxBytes);
      const mime = file && taskMime(file);
      return mime ? picked(file, mime) : null;
    },
    realAttachPorts: ports as AttachPorts,
    realPhotoPorts: ports as PhotoPorts,
  };
}

export const { canPickPdf, pickTaskFile, realAttachPorts, realPhotoPorts } = createAttachPorts({
  pickers: phonePickers,
  images: phoneImages,
  files: phoneFiles,
});
