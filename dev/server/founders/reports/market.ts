import { by, sum } from '../../company/by';
import { PROVINCES, type Province } from '../../company/places';
import { refuse } from '../../http/refuse';
import { isoAt } from '../../sampleTime';
import { forFounders } from '../forFounders';
import { className, CODE_LENGTH, MARKET, type MarketProduct, PROVINCE_SHARE, US } from './marketSeed';
import { type Asked, askedOf, type FoundersReport, langOf } from './report';
import { namesOf, sayIn } from './words';

const CODES = Object.keys(PROVINCES) as Province[];
const MOVERS = 5;
/** Under so many points nobody has moved. */
const STILL = 0.3;

/** Each province has its own taste, which a month of growth changes. */
function packsIn(province: Province, { size, growth, name }: MarketProduct, month: 'now' | 'before'): number {
  const taste = 1 + (((name.length * 13 + CODES.indexOf(province) * 29) % 21) - 10) / 40;
  return size * PROVINCE_SHARE[province] * taste * (month === 'now' ? 1 + growth / 100 : 1);
}

const tenths = (value: number): number => Math.round(10 * value) / 10;

/** The provinces that were asked for. */
const placesOf = ({ params }: Asked): readonly Province[] => {
  const wanted = params.get('province');
  return wanted ? CODES.filter((code) => PROVINCES[code].en === wanted) : CODES;
};

interface Share {
  readonly product: MarketProduct;
  readonly share: number;
  readonly delta: number;
}

/** The products of a class, the largest first. */
function sharesOf(products: readonly MarketProduct[], places: readonly Province[]): readonly Share[] {
  const packs = (product: MarketProduct, month: 'now' | 'before') =>
    sum(places, (province) => packsIn(province, product, month));
  const [now, before] = (['now', 'before'] as const).map((month) => sum(products, (product) => packs(product, month)));
  return products
    .map((product) => {
      const share = (100 * packs(product, 'now')) / (now || 1);
      return { product, share, delta: share - (100 * packs(product, 'before')) / (before || 1) };
    })
    .toSorted((a, b) => b.share - a.share);
}

/** The classes of the asked level that have what the filters name. */
function classesOf(asked: Asked): readonly (readonly [code: string, products: readonly MarketProduct[]])[] {
  const { params } = asked;
  const [view, company] = [params.get('view'), params.get('company')];
  const level = view === 'products' ? '5' : (params.get('atc_level') ?? '3');
  const wanted = [params.get('brand'), params.get('product')].filter((word) => word !== null);
  const length = CODE_LENGTH[level] ?? CODE_LENGTH['3']!;
  return [...by(MARKET, ({ code }) => code.slice(0, length))].filter(
    ([, products]) =>
      (view !== 'ours' || products.some((product) => product.company === US)) &&
      (!company || products.some((product) => product.company === company)) &&
      wanted.every((word) => products.some(({ name }) => name.startsWith(word))),
  );
}

function rowOf([code, products]: ReturnType<typeof classesOf>[number], asked: Asked) {
  const companies = [...by(sharesOf(products, placesOf(asked)), ({ product }) => product.company)]
    .map(([company, own]) => ({ company, share: sum(own, ({ share }) => share), first: own[0]!.product.name }))
    .toSorted((a, b) => b.share - a.share);
  const us = companies.find(({ company }) => company === US);
  // we would stand in the bar twice
  const leader = companies.find(({ company }) => company !== US);
  return {
    class_code: code,
    class_name: className(code)[asked.lang],
    our_brand: us?.first ?? null,
    our_share_pct: us ? tenths(us.share) : null,
    our_rank: us ? companies.indexOf(us) + 1 : null,
    leader: leader ? { name: leader.company, share_pct: tenths(leader.share) } : null,
    others_pct: tenths(100 - (us?.share ?? 0) - (leader?.share ?? 0)),
  };
}

function moversOf(asked: Asked) {
  const places = placesOf(asked);
  return classesOf(asked)
    .flatMap(([code, products]) => sharesOf(products, places).map((of) => ({ code, products, of })))
    .filter(({ of }) => Math.abs(of.delta) >= STILL)
    .toSorted((a, b) => Math.abs(b.of.delta) - Math.abs(a.of.delta))
    .slice(0, MOVERS)
    .map(({ code, products, of: { product, delta } }) => {
      const moved = (province: Province) =>
        Math.abs(sharesOf(products, [province]).find((each) => each.product === product)?.delta ?? 0);
      return {
        name: product.name,
        class_name: className(code)[asked.lang],
        delta_pts: tenths(delta),
        provinces: places
          .toSorted((a, b) => moved(b) - moved(a))
          .slice(0, 2)
          .map((province) => PROVINCES[province][asked.lang]),
        is_ours: product.company === US,
      };
    });
}

export const market: FoundersReport = {
  key: 'market',
  sources: ['ams'],
  periods: { rules: ['latest'], custom: false, usual: 'latest' },
  body: (asked) => ({
    source: {
      uploaded_at: isoAt(asked.state, -9, '10:00'),
      covers_from: asked.period.from,
      covers_to: asked.period.to,
    },
    rows: classesOf(asked).map((of) => rowOf(of, asked)),
    movers: moversOf(asked),
    options: {
      brands: ['Cardeva', 'Gastera', 'Dermalin'],
      companies: [...new Set(MARKET.map(({ company }) => company))],
      provinces: CODES.map((code) => namesOf(PROVINCES[code])),
    },
    missing_link_count: 0,
    link_status: 'none',
  }),
  hub(asked) {
    const best = classesOf(asked)
      .map((of) => rowOf(of, asked))
      .toSorted((a, b) => (b.our_share_pct ?? 0) - (a.our_share_pct ?? 0))[0];
    return {
      headline: { class_name: best?.class_name, our_share_pct: best?.our_share_pct, our_rank: best?.our_rank },
    };
  },
  sheets(asked) {
    const { say } = sayIn(asked.lang);
    const rows = classesOf(asked).map((of) => rowOf(of, asked));
    return [
      {
        name: say('السوق', 'Market'),
        columns: [
          { head: say('الصنف', 'Class'), width: 28 },
          { head: say('براندنا', 'Our brand'), width: 22 },
          { head: say('حصتنا %', 'Our share %') },
          { head: say('مركزنا', 'Our rank') },
          { head: say('الأول من الباقي', 'Best of the others'), width: 22 },
          { head: say('حصته %', 'Its share %') },
          { head: say('الباقي %', 'Others %') },
        ],
        rows: rows.map((row) => [
          row.class_name,
          row.our_brand,
          row.our_share_pct,
          row.our_rank,
          row.leader?.name ?? null,
          row.leader?.share_pct ?? null,
          row.others_pct,
        ]),
      },
    ];
  },
};

export const marketRoutes = [
  forFounders('GET', '/founders/reports/market/class/:code', (ask, { code }) => {
    const asked = askedOf(market, { state: ask.state, lang: langOf(ask), params: ask.query });
    const products = MARKET.filter((product) => product.code.startsWith(code));
    if (products.length === 0) return refuse(404, 'not_found');
    return {
      body: {
        class_code: code,
        class_name: className(code)[asked.lang],
        rows: sharesOf(products, placesOf(asked)).map(({ product, share, delta }) => ({
          name: product.name,
          company: product.company,
          share_pct: tenths(share),
          delta_pts: tenths(delta),
          is_ours: product.company === US,
        })),
      },
    };
  }),
];
