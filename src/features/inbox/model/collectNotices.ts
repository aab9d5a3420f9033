import { type Builders, itemText } from './notice';

/** Returns, payment reports and discounts. They bring their own words. */
export const collectNotices: Builders = {
  'collection.*': ({ own, words, item }) =>
    itemText(item.kind.endsWith('_decided') ? 'blue' : 'amber', 'cash', own(), words('customer')),
};
