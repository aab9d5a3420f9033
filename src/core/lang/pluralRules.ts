type Rules = new (locales?: string, options?: object) => Intl.PluralRules;

/** The package reads the number back from a text, and "1,005" is none to it: counts from 1,000 on had the wrong plural. */
export const withoutGrouping = (Packaged: Rules) =>
  class extends Packaged {
    constructor(locales?: string, options?: object) {
      super(locales, { ...options, useGrouping: false });
    }
  };

/** Hermes has none: without them Arabic plurals are wrong, on the phone only. Must load before the first text. */
export const needsPluralRules = typeof Intl === 'undefined' || typeof Intl.PluralRules !== 'function';
if (needsPluralRules) {
  require('intl-pluralrules');
  Object.assign(Intl, { PluralRules: withoutGrouping(Intl.PluralRules) });
}
