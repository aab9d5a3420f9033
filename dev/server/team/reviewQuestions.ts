/**
 * Holds the wording of the colleague reviews and cuts forms of a given length from it. Questions
 * are taken from the top, so the order decides what a short form asks, and keys are numbered by
 * position, not by question.
 */
const QUESTIONS = [
  ['core', 'أكدر أعتمد على [الاسم] بالمواعيد والوعود', 'I can rely on [name] to keep dates and promises'],
  ['core', 'التعامل وياي يكون باحترام', 'I am treated with respect'],
  ['core', 'المعلومة اللي أحتاجها توصلني بوقتها', 'I get the information I need in time'],
  ['core', 'الغلط ينعترف بيه ويتصلّح', 'Mistakes are owned and put right'],
  ['role', 'المطلوب بالشغل واضح بيني وبين [name]', 'What is expected is clear between [Name] and me'],
  ['role', 'الملاحظات تنسمع وتنوخذ بجد', 'Feedback is heard and taken seriously'],
  ['role', 'ألكى المساعدة وقت الضغط', 'I find help under pressure'],
  ['science', 'المعرفة بالمنتجات دقيقة ومحدّثة', 'Product knowledge is exact and up to date'],
  ['science', 'أسئلة الأطباء تنجاوب بدليل', 'Doctors’ questions are answered with evidence'],
  ['work', 'الشغل يتخطط قبل وقته', 'Work is planned ahead'],
  ['work', 'التقارير صادقة وكاملة', 'Reports are honest and complete'],
  ['work', 'المتابعة تستمر لحد ما يخلص الموضوع', ''],
] as const;

/**
 * The first four questions are the core group, so a short form asks just those.
 */
export const SHORT_FORM = 4;
export const LONG_FORM = QUESTIONS.length;

/** A form longer than the list starts it again. */
export const questionsOf = (count: number) =>
  Array.from({ length: count }, (_, at) => {
    // The remainder wraps round: position 12 takes the first question again under the key q13, so
    // keys stay unique.
    const [group, ar, en] = QUESTIONS[at % QUESTIONS.length] ?? QUESTIONS[0];
    return { key: `q${at + 1}`, group, ar, en };
  });

/**
 * Short forms skip the first entry, so the order matters.
 */
export const OPENS = [
  { key: 'keep', ar: 'شنو الشي اللي تريده يستمر عند [الاسم]؟', en: 'What should [name] keep doing?' },
  { key: 'change', ar: 'شنو الشي اللي تريده يتغيّر؟', en: 'What should change?' },
];
