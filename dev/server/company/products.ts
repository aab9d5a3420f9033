import type { Words } from '../people';

export interface Product {
  readonly sku: string;
  /** The id of one of the people's brands. */
  readonly brand: string;
  readonly name: Words;
  /** Dinars a piece, for a pharmacy. */
  readonly price: number;
}

const range = (brand: string, { ar, en }: Words, items: readonly (readonly [string, number, string, string])[]) =>
  items.map(([sku, price, arabic, latin]) => ({
    sku,
    brand,
    price,
    name: { ar: `${ar} ${arabic}`, en: `${en} ${latin}` },
  }));

export const PRODUCTS: readonly Product[] = [
  ...range('b-cardeva', { ar: 'كارديفا', en: 'Cardeva' }, [
    ['CARD-5', 6500, '5', '5'],
    ['CARD-10', 9000, '10', '10'],
    ['CARD-20', 13_500, '20', '20'],
    ['CARD-PLUS', 16_000, 'بلس', 'Plus'],
    ['CARD-XR', 19_000, 'إكس آر', 'XR'],
  ]),
  ...range('b-gastera', { ar: 'غاستيرا', en: 'Gastera' }, [
    ['GAST-20', 7250, '20', '20'],
    ['GAST-40', 11_000, '40', '40'],
    ['GAST-SUSP', 4500, 'معلّق', 'Suspension'],
    ['GAST-CHEW', 3750, 'للمضغ', 'Chewable'],
  ]),
  ...range('b-dermalin', { ar: 'ديرمالين', en: 'Dermalin' }, [
    ['DERM-15', 5500, '15', '15'],
    ['DERM-30', 9000, '30', '30'],
    ['DERM-LOT', 12_000, 'لوشن', 'Lotion'],
    ['DERM-GEL', 8000, 'جل', 'Gel'],
  ]),
];

/** Sold for four months only: it has no last year and no target. */
export const NEW_SKU = 'DERM-GEL';

const BY_SKU = new Map(PRODUCTS.map((product) => [product.sku, product]));

/** For a code that is known to be one; look a caller's word up in `PRODUCTS`. */
export function productOf(sku: string): Product {
  const product = BY_SKU.get(sku);
  if (!product) throw new Error(`there is no product ${sku}`);
  return product;
}

export const productsOf = (brands: readonly { readonly id: string }[]): readonly Product[] =>
  PRODUCTS.filter(({ brand }) => brands.some(({ id }) => id === brand));

/** Sample visits hold codes, and the app's visits names. */
export const productName = (code: string): string => PRODUCTS.find(({ sku }) => sku === code)?.name.en ?? code;
