import { useState } from 'react';
import { useStore } from 'zustand';

import type { TextKey } from '@/core/lang/i18n';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import type { PhotoChoice } from '@/ui/looks/me/photoChoice';
import { useCardSource } from '@/ui/people/cardSource';
import { useAccountPhotoSources } from '@/ui/people/usePhotoSources';
import { allowCamera } from '@/ui/pick/allowCamera';

import type { MeSnapshot } from '../data/readMe';
import { canEditPhoto, canRemovePhoto, changeProfilePhoto, photoChoices } from './changeProfilePhoto';
import { changedPhoto, ownPhoto } from './ownPhoto';

/** The employee's own photo, and how it is changed. */
export function useProfilePhoto(snapshot: MeSnapshot, inert: boolean) {
  const { owner = null, boot = null } = snapshot.gated ? {} : snapshot;
  const { photo_url: photoUrl = null, photo_v: version } = boot?.employee ?? {};
  const { local, v } = ownPhoto(
    useStore(changedPhoto(), ({ change }) => change),
    owner,
    version,
  );
  const photos = useAccountPhotoSources({ id: owner, v, local, photoUrl });
  const { source: card } = useCardSource();
  const [isOpen, setIsOpen] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  /** Keys of what there is to say about the last change. */
  const [notice, setNotice] = useState<TextKey | null>(null);
  const [error, setError] = useState<TextKey | null>(null);

  async function pick(choice: PhotoChoice): Promise<void> {
    if (inert || isBusy || !owner) return;
    if (choice === 'camera' && !(await allowCamera())) return setIsOpen(false);
    setIsBusy(true);
    setNotice(null);
    setError(null);
    const result = await changeProfilePhoto(choice, () => Promise.allSettled([card.refresh(), fetchBootstrap()]));
    if (result.kind === 'set') {
      const { uri, photo_v: next } = result;
      changedPhoto().setState({ change: { owner, uri, version: next, before: version } });
    }
    if (result.kind === 'removed') {
      changedPhoto().setState({ change: { owner, uri: null, version: null, before: version } });
    }
    if (result.kind === 'failed') setError(`me.photo_failed_${result.reason}`);
    else if (result.kind !== 'cancelled' && result.card) setNotice('me.photo_card_later');
    setIsBusy(false);
    setIsOpen(result.kind === 'cancelled');
  }

  return {
    photos,
    notice,
    error,
    canEdit: canEditPhoto(boot),
    choices: photoChoices({ canRemove: canRemovePhoto(boot, photos.length > 0) }),
    isOpen,
    isBusy,
    open: () => setIsOpen(true),
    /** Stays while a photo is on its way. */
    close: () => setIsOpen(isBusy),
    pick: (choice: PhotoChoice) => void pick(choice),
  };
}
