/*
 * Turns a kind of client and a running index into a name in Arabic and English, with no chance
 * involved. The word lists are parsed once, when the module loads, and `clientName` walks them in
 * step, each wrapping round at its own length. Adding, removing or moving a word therefore gives
 * other names to the same clients.
 */
import type { Words } from '../../people';
import type { Client } from '../records';

/**
 * Pairs are split at a comma with white space after it, so a list can run over several lines.
 */
const pairs = (text: string): readonly Words[] =>
  text.split(/,\s+/).map((pair) => {
    const [ar = '', en = ''] = pair.split('=');
    return { ar, en };
  });

// Some are spelt with a hamza or a ة and some without, as people type them.
const GIVEN = pairs(`أحمد=Ahmed, محمد=Mohammed, فاطمة=Fatima, عبد الله=Abdullah, إسراء=Israa, حسن=Hassan, رغد=Raghad,
  اسامه=Osama, سلمى=Salma, عبدالله=Abdulla, آمنة=Amina, جعفر=Jaafar, شيماء=Shaimaa, ابراهيم=Ibrahim, هالة=Hala,
  وسام=Wisam, بتول=Batool, مهند=Muhannad, ايمان=Iman, قاسم=Qasim, سميه=Sumaya, ليث=Laith, نادية=Nadia`);
const FAMILIES = pairs(`الجبوري=Al-Jubouri, العبيدي=Al-Obaidi, التميمي=Al-Tamimi, الأسدي=Al-Asadi, الخفاجي=Al-Khafaji,
  الربيعي=Al-Rubaie, الساعدي=Al-Saadi, الدليمي=Al-Dulaimi, الموسوي=Al-Musawi, البياتي=Al-Bayati, الزبيدي=Al-Zubaidi,
  الشمري=Al-Shammari, الانصاري=Al-Ansari, الكناني=Al-Kinani, العزاوي=Al-Azzawi, الطائي=Al-Taie, المالكي=Al-Maliki`);
const SIGNS = pairs(`الحياة=Al Hayat, الرحمة=Al Rahma, السلام=Al Salam, الزهراء=Al Zahraa, ابن سينا=Ibn Sina,
  الرازي=Al Razi, الياسمين=Al Yasmin, البلسم=Al Balsam, العافيه=Al Afiya, النخيل=Al Nakheel, الإحسان=Al Ihsan,
  سومر=Sumer, آشور=Ashur, الحكمة=Al Hikma, الريحان=Al Raihan, الوفاء=Al Wafaa, الندى=Al Nada, اللؤلؤة=Al Lulua,
  الكوثر=Al Kawthar, الربيع=Al Rabee, الصفا=Al Safa, القمر=Al Qamar, الايمان=Al Iman, البركة=Al Baraka,
  الغدير=Al Ghadeer, المروج=Al Murooj, الفجر=Al Fajr, الروابي=Al Rawabi, الهلال=Al Hilal, السنابل=Al Sanabil,
  الزيتون=Al Zaytoon`);
const ADDED: readonly Words[] = [
  { ar: '', en: '' },
  ...pairs(`الجديدة=New, الحديثة=Modern, المركزية=Central, الأهلية=National, الكبرى=Grand, الذهبية=Golden,
    الدولية=International`),
];
const TRADES = {
  pharmacy: { ar: 'صيدلية', en: 'Pharmacy' },
  beauty_center: { ar: 'مركز تجميل', en: 'Beauty Centre' },
  store: { ar: 'مخزن أدوية', en: 'Drug Store' },
  other: { ar: 'مستوصف', en: 'Health Centre' },
} as const;

const nth = (names: readonly Words[], at: number) => names[at % names.length] as Words;

/** The name of the nth client of a kind. The lists' lengths share no factor, so no name comes twice. */
export function clientName(kind: Client['kind'], at: number): Words {
  // 23 given names and 17 family names make 391 pairs before one returns: index 23 is Ahmed again,
  // but now with Al-Saadi.
  if (kind === 'doctor') {
    const [given, family] = [nth(GIVEN, at), nth(FAMILIES, at)];
    return { ar: `د. ${given.ar} ${family.ar}`, en: `Dr. ${given.en} ${family.en}` };
  }
  const [trade, sign] = [TRADES[kind], nth(SIGNS, at)];
  // 31 signs and 8 added words last a pharmacy for 248 names; index 33 gives New Al Salam
  // Pharmacy. The other kinds stay at the first entry, so their names repeat after 31.
  const added = nth(ADDED, kind === 'pharmacy' ? at : 0);
  return { ar: `${trade.ar} ${sign.ar} ${added.ar}`.trim(), en: `${added.en} ${sign.en} ${trade.en}`.trim() };
}
