import { Card } from '@/ui/list/Card';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { useAction } from '../kit/useAction';
import type { SocialBase } from '../kit/useSocialBase';
import { collectionRefusal } from './collectionRefusal';
import type { Collection } from './data/collection';
import { collectionWrites } from './data/collectionWrites';
import { collectionRowVM } from './model/collectionVM';
import { CollectionRowCell } from './parts/CollectionRowCell';

interface Props {
  base: SocialBase;
  collections: readonly Collection[];
  withTime?: boolean;
}

export function CollectionList({ base: { ctx, nav, source }, collections, withTime }: Props) {
  const { busy, message, run } = useAction({
    refusal: (failure) => collectionRefusal(ctx, failure),
    shown: collections,
  });
  return (
    <>
      {message ? <ErrorBanner text={message} /> : null}
      {collections.length > 0 && (
        <Card>
          {collections.map((collection, at) => (
            <CollectionRowCell
              key={collection.id}
              vm={collectionRowVM(ctx, collection, withTime)}
              first={at === 0}
              busy={busy !== null}
              onOpen={nav.open}
              onResume={() => void run(collection.id, collectionWrites.setActive(source, collection.id, true))}
            />
          ))}
        </Card>
      )}
    </>
  );
}
