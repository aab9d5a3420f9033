import { SectionTitle } from '@/ui/list/SectionTitle';

import type { SocialBase } from '../../kit/useSocialBase';
import { newCollectionPath } from '../../links';
import { CollectionList } from '../../stories/CollectionList';
import { useCollections } from '../../stories/useCollections';

/** Above the posts of one brand. */
export function BrandCollections({ base, brandId }: { base: SocialBase; brandId: string | null }) {
  const { ctx, nav } = base;
  const { data } = useCollections(brandId);
  if (!data) return null;
  return (
    <>
      <SectionTitle
        title={ctx.t('social.tab_collections')}
        link={ctx.t('social.new_collection')}
        onLink={() => nav.open(newCollectionPath(brandId))}
      />
      <CollectionList base={base} collections={data} withTime={false} />
    </>
  );
}
