import { Card } from '@/ui/list/Card';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { useAction } from '../kit/useAction';
import type { SocialBase } from '../kit/useSocialBase';
import { collectionFailureText } from './collectionFailureText';
import type { Collection } from './data/collection';
import { setCollectionActive } from './data/collectionWrites';
import { collectionRowVM } from './model/collectionVM';
import { CollectionRowCell } from './parts/CollectionRowCell';

interface Props {
  base: SocialBase;
  collections: readonly Collection[];
  withTime?: boolean;
}

export function CollectionList({ base: { ctx, nav, source }, collections, withTime }: Props) {
  const { busy, message, say, run } = useAction();
  async function resume(id: string): Promise<void> {
    const result = await run(id, () => setCollectionActive(source, id, true));
    if (result && result.kind !== 'done') say(collectionFailureText(ctx, result));
  }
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
              onResume={() => void resume(collection.id)}
            />
          ))}
        </Card>
      )}
    </>
  );
}
