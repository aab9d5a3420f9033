import type { Answer } from '@/core/feature/agrees';
import { type Failure, localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, recordOf, wordsOf } from '@/core/feature/parse';
import { perOwner } from '@/core/feature/perOwner';
import { readNow } from '@/core/feature/readNow';
import { demandList } from '@/core/feature/repeat';

import { BOOSTS_READ, CAMPAIGNS_READ, OVERVIEW_READ } from '../desk/apiPaths';
import type { DesignSource } from '../desk/designSource';
import { parseOverview } from '../desk/requestSchemas';
import { afterUpload, putLargeFile } from '../desk/uploads';
import { boostBody, boostBrandId, type BoostDraft } from './boostRules';
import { campaignBody, type CampaignDraft } from './campaignRules';
import type { BoostsBody, Campaign } from './planSchemas';

/** The pictures that are on the server already, by card. */
export type UploadedImages = Map<string, { readonly uri: string; readonly path: string }>;

async function uploadImages(
  source: DesignSource,
  { target, items }: BoostDraft,
  brandId: string | null,
  uploaded: UploadedImages,
): Promise<Failure | null> {
  for (const { key, source: from, image } of target === 'campaign' ? [] : items) {
    if (from !== 'image' || !image || uploaded.get(key)?.uri === image.uri) continue;
    const put = await putLargeFile(source, BOOSTS_READ, { brand_id: brandId, file_name: image.name }, image);
    if (put.kind === 'ok') uploaded.set(key, { uri: image.uri, path: put.path });
    // whatever became of the bytes, no money was spent
    else return localFailure(put.kind === 'offline' ? put.kind : 'error', 'upload_failed');
  }
  return null;
}

/** What there is, and whether the employee has asked for it. */
async function boostsNow(source: DesignSource) {
  const { account } = await readNow(source, OVERVIEW_READ, parseOverview);
  const boosts = demandList(await readNow(source, BOOSTS_READ, recordOf), 'boosts');
  // the account may have its name in one language only, and a doubt must not become a second boost
  const own = new Set(Object.values(account.name ?? {}).filter(Boolean));
  const isOwn = ({ requested_by: by }: JsonRecord): Answer =>
    Object.values(wordsOf(by) ?? {}).some((name) => own.has(name)) || null;
  return boosts.map((boost) => Object.assign({}, boost, { isOwn: isOwn(boost) }));
}

/** Uploads the pictures that are missing, and then sends the boost. */
export function boostWrite(
  source: DesignSource,
  draft: BoostDraft,
  data: BoostsBody,
  uploaded: UploadedImages,
): OnlineWrite {
  const brandId = boostBrandId(draft, data);
  const pictures = draft.items.map(({ key, image }) => [key, image?.uri ?? '']);
  const body = boostBody(draft, data, Object.fromEntries(pictures));
  return {
    method: 'POST',
    path: BOOSTS_READ,
    body,
    repeat: {
      about: brandId ?? '',
      // all are saved or none, and the list has neither the post nor the picture
      says: { post_url: recordOf(body.items[0])['post_url'], amount_usd: body.items[0]?.amount_usd },
      list: () => boostsNow(source),
      time: 'created_at',
      by: ({ isOwn }) => isOwn as Answer,
    },
    via: afterUpload(source.write, async () => {
      const failure = await uploadImages(source, draft, brandId, uploaded);
      const paths = Object.fromEntries([...uploaded].map(([key, { path }]) => [key, path]));
      return failure ?? { kind: 'ok', body: boostBody(draft, data, paths) };
    }),
  };
}

/** Boosted plans whose answer was lost. The next press makes a new write of the same plan. */
const inDoubt = perOwner(() => new Set<string>());

/** One plan a brand and month: sent again, it is the same one. */
export function campaignWrite(source: DesignSource, draft: CampaignDraft, existing: Campaign | null): OnlineWrite {
  const boost = [draft.brandId, draft.month, draft.boost].join('|');
  return {
    method: 'POST',
    path: CAMPAIGNS_READ,
    body: campaignBody(draft, existing),
    repeat: 'harmless',
    async via(method, path, body) {
      const doubts = inDoubt();
      let outcome = await source.write(method, path, body);
      const isBoosted = outcome.kind === 'invalid' && outcome.fields.some(({ code }) => code === 'already_boosted');
      // a plan is boosted once, and the try whose answer was lost has done it
      if (isBoosted && doubts.has(boost))
        outcome = await source.write(method, path, { ...recordOf(body), boost_usd: undefined });
      if (outcome.kind === 'ok') doubts.delete(boost);
      else if (outcome.unanswered) doubts.add(boost);
      return outcome;
    },
  };
}
