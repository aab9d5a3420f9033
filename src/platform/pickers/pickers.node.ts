import type { ChosenFile, Pickers } from './port';

interface MemoryPickers extends Pickers {
  cameraAllowed: boolean;
  libraryAllowed: boolean;
  documents: boolean;
  /** What the user chooses next; nothing is a cancel. */
  choice: readonly ChosenFile[];
  /** Which pickers were opened, and with what. */
  readonly opened: (readonly [name: string, options: unknown])[];
}

/** Tests: a user who has already decided. */
export function createPickers(): MemoryPickers {
  const open = async (name: string, options: unknown) => {
    phone.opened.push([name, options]);
    return phone.choice;
  };
  const phone: MemoryPickers = {
    cameraAllowed: true,
    libraryAllowed: true,
    documents: true,
    choice: [],
    opened: [],
    allowCamera: async () => phone.cameraAllowed,
    allowLibrary: async () => phone.libraryAllowed,
    takePhoto: (options) => open('camera', options),
    choosePhotos: (options) => open('photos', options),
    recordVideo: (options) => open('video camera', options),
    chooseVideo: (options) => open('videos', options),
    chooseMedia: (options) => open('media', options),
    hasDocuments: () => phone.documents,
    chooseDocuments: (mimes) => open('documents', mimes),
  };
  return phone;
}

export const pickers = createPickers();
