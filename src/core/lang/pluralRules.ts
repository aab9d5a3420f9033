/** Hermes has none: without them Arabic plurals are wrong, on the phone only. Must load before the first text. */
export const needsPluralRules = typeof Intl === 'undefined' || typeof Intl.PluralRules !== 'function';
if (needsPluralRules) require('intl-pluralrules');
