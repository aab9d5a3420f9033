/*
 * Shows one colleague, found by id in the same snapshot that the list uses, and carries out the
 * taps on their contacts. Opening and copying both end in a toast text, which is held by the
 * screen and set from the Colleague below it.
 */
import { Redirect } from 'expo-router';
import { useCallback, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { clipboard } from '@/platform/clipboard/clipboard';
import { openLink } from '@/platform/links/openLink';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { routeTo } from '@/ui/page/routeTo';
import { TitleBar } from '@/ui/page/TitleBar';
import { Frame } from '@/ui/read/Frame';
import { StateCard } from '@/ui/status/StateCard';
import { Toast } from '@/ui/status/Toast';

import type { DirectoryPerson } from '../../colleagues';
import { useDirectory } from '../data/directorySource';
import { useLibraryPhoto } from '../data/libraryPhoto';
import { personVM } from '../model/personVM';
import { Person } from '../parts/Person';

function PersonScreen({ id }: { id: string }) {
  const { snapshot, now } = useDirectory();
  const ctx = useCtx(now);
  const nav = useNav();
  const [toast, setToast] = useState<string | null>(null);
  // Keeps one identity, so the Toast doesn't get a new onDone whenever the screen renders.
  const clearToast = useCallback(() => setToast(null), []);

  if (snapshot.gated) return null;
  if (!snapshot.served) return <Redirect href="/" />;
  const { t } = ctx;
  // Undefined if the id isn't in the list, for instance from an old link; a card then says so, and
  // the way back remains.
  const person = snapshot.people.find((each) => each.id === id);
  return (
    <Frame>
      <DockScrollView>
        <TitleBar title={t('card.directory')} onBack={() => nav.back()} backLabel={t('common.back')} />
        {person ? (
          <Colleague ctx={ctx} person={person} onToast={setToast} />
        ) : (
          <StateCard
            icon="person"
            title={t('card.person_not_in_directory')}
            body={t('card.person_not_in_directory_body')}
          />
        )}
      </DockScrollView>
      <Toast text={toast} onDone={clearToast} />
    </Frame>
  );
}

interface Props {
  ctx: ViewContext;
  person: DirectoryPerson;
  onToast: (text: string | null) => void;
}

/**
 * Split off because useLibraryPhoto needs a person and, as a hook, can't be called after the early
 * returns above. A link that opens clears the toast, and one that doesn't shows noApp, which is
 * null for WhatsApp and so shows nothing. Copying reports either outcome.
 */
function Colleague({ ctx, person, onToast }: Props) {
  return (
    <Person
      vm={personVM(ctx, person)}
      photo={useLibraryPhoto(person)}
      onOpen={({ href, noApp }) => void openLink(href).then((isOpen) => onToast(isOpen ? null : noApp))}
      onCopy={({ value, copied }) =>
        void clipboard.write(value).then((isDone) => onToast(isDone ? copied : ctx.t('card.couldnt_copy')))
      }
    />
  );
}

export const PersonRoute = routeTo(PersonScreen);
