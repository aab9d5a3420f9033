/**
 * Ties each speciality's code to its Arabic and English names; `as const` keeps the codes as
 * literal types.
 */
export const SPECIALITIES = [
  { code: 'cardiology', ar: 'قلبية', en: 'Cardiology' },
  { code: 'internal', ar: 'باطنية', en: 'Internal medicine' },
  { code: 'gastro', ar: 'جهاز هضمي', en: 'Gastroenterology' },
  { code: 'dermatology', ar: 'جلدية', en: 'Dermatology' },
  { code: 'family', ar: 'طب أسرة', en: 'Family medicine' },
  { code: 'paediatrics', ar: 'أطفال', en: 'Paediatrics' },
] as const;
