/*
 * Builds three sample courses and gathers them with two imported ones in COURSES. Two small
 * helpers fill in what repeats: one makes a scenario question, the other a whole lesson. The
 * constants are built once, when the module loads, and hold no progress of any person. Course ids
 * and lesson keys are also written out in the seeding code and in a badge rule, so they must
 * change together.
 */
import { CARDEVA_COURSE } from './cardevaCourse';
import { card, choice, type Course, isTrue, lesson, type Pair, scenario, words } from './course';
import { SAFETY } from './safetyCourse';

/**
 * The right reply is a pair alone, while the wrong one carries the line with which the other
 * person answers back. The prompt and the topic are the same for each objection, so all answers
 * count towards one topic.
 */
const objection = (said: Pair, right: Pair, wrong: Pair, feedback: Pair) =>
  scenario(['objections', ['شنو تجاوبه؟', 'What do you answer?']], said, [[right], [wrong, feedback]]);

/**
 * The id is what activityOf looks for when it grants the objection_pro badge. The seeding plays
 * both lessons with one mistake, which falls on the last question: with two questions that is
 * index 1, the true-or-false one. A question added at the end would take the mistake over.
 */
const OBJECTIONS: Course = {
  id: 'objections',
  tag: 'selling_skills',
  title: words(['التعامل ويه الاعتراضات', 'Handling objections']),
  description: words(['مواقف حقيقية من الصيدليات والعيادات.', 'Real moments from pharmacies and clinics.']),
  outcomes: [],
  icon: 'chat',
  certificate: false,
  units: [
    {
      key: 'talks',
      title: words(['', '']),
      lessons: [
        lesson('objections-1', ['«عندي بديل أرخص»', '“I have a cheaper one”'], {
          tries: 2,
          cards: [
            card(
              ['اسأل قبل ما تجاوب', 'Ask before you answer'],
              ['كل اعتراض وراه سؤال.', 'Behind every objection there is a question.'],
            ),
          ],
          questions: [
            objection(
              ['الصيدلاني: «عندي بديل أرخص».', 'The pharmacist: “I have a cheaper one.”'],
              ['شكد تبيع منه بالشهر؟', 'How much of it do you sell in a month?'],
              ['البديل مو زين', 'The other one is no good'],
              ['الصيدلاني: «زبائني راضين بيه».', 'The pharmacist: “My clients are happy with it.”'],
            ),
            isTrue(
              ['objections', ['الاعتراض يعني الزبون ما مهتم', 'An objection means that the client is not interested']],
              false,
            ),
          ],
        }),
        lesson('objections-2', ['«ما عندي وقت»', '“I have no time”'], {
          tries: 2,
          cards: [card(null, ['دقيقة وحدة، وجملة وحدة.', 'One minute, and one sentence.'])],
          questions: [
            objection(
              ['الطبيب: «ما عندي وقت».', 'The doctor: “I have no time.”'],
              ['عندي معلومة وحدة لمرضى الضغط، بنص دقيقة', 'One thing for your pressure patients, in half a minute'],
              ['أنتظرك لحد ما تخلص', 'I shall wait until you are done'],
              ['الطبيب: «اليوم صعبة».', 'The doctor: “Not today.”'],
            ),
            isTrue(['objections', ['ترجع بوقت يناسب الطبيب', 'Come back when it suits the doctor']], true),
          ],
        }),
      ],
    },
  ],
};

/**
 * The English title has to go on starting with the brand's name, since the brands tab of the
 * overview finds a brand's courses by that beginning. The lesson key gastera-1 is played by the
 * seeding under an older revision.
 */
const GASTERA: Course = {
  id: 'gastera',
  tag: 'brand',
  title: words(['غاستيرا: الأساسيات', 'Gastera: the basics']),
  description: words(['الأشكال الأربعة والفرق بينها.', 'Its four forms, and how they differ.']),
  outcomes: [],
  icon: 'box',
  certificate: true,
  units: [
    {
      key: 'forms',
      title: words(['', '']),
      lessons: [
        lesson('gastera-1', ['الأشكال والجرعات', 'Forms and doses'], {
          cards: [card(null, ['حبوب 20 و40، معلّق، وللمضغ.', 'Tablets of 20 and 40, a suspension, and a chewable.'])],
          questions: [
            choice(
              ['gastera_dose', ['أي شكل للأطفال؟', 'Which form is for children?']],
              [
                ['المعلّق', 'The suspension'],
                ['حبوب 40', 'The tablet of 40'],
              ],
            ),
            isTrue(['gastera_dose', ['غاستيرا 40 ينوخذ قبل الأكل', 'Gastera 40 is taken before a meal']], true),
          ],
        }),
      ],
    },
  ],
};

/**
 * The number goes into the lesson key, so it must be unique within the course: standingOf matches
 * attempts by key, and two lessons sharing one would share their progress. Each tip asks the same
 * question, so only title and text differ.
 */
const tip = (n: number, title: Pair, text: Pair) =>
  lesson(`campaigns-${n}`, title, {
    cards: [card(null, text)],
    questions: [isTrue(['campaigns', ['كل حملة إلها هدف واحد', 'Every campaign has one aim']], true)],
  });

/**
 * Of the courses written out here, only this one sets freeOrder.
 */
const CAMPAIGNS: Course = {
  id: 'campaigns',
  tag: 'marketing',
  title: words(['حملات الموسم', 'This season’s campaigns']),
  description: words(['شنو ينعرض هذا الموسم، وشلون تحجي عنه.', 'What is on this season, and how to speak of it.']),
  outcomes: [],
  icon: 'spark',
  certificate: false,
  freeOrder: true,
  units: [
    {
      key: 'season',
      title: words(['', '']),
      lessons: [
        tip(
          1,
          ['حملة الضغط', 'Blood pressure'],
          ['قياس مجاني بالصيدلية ويه كارديفا.', 'Free measuring in the pharmacy, with Cardeva.'],
        ),
        tip(
          2,
          ['حملة المعدة', 'Stomach care'],
          ['غاستيرا للمضغ ويه كل علبة 40.', 'A Gastera chewable with every box of 40.'],
        ),
      ],
    },
  ],
};

/**
 * A course has to be in this list to be among the samples; declaring it above is not enough.
 */
export const COURSES: readonly Course[] = [SAFETY, CARDEVA_COURSE, OBJECTIONS, GASTERA, CAMPAIGNS];
