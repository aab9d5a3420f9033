/*
 * Defines one sample course as plain data, put together by the helpers of the course module. It
 * has two units and three lessons, each with cards to read and questions to answer; every text is
 * a pair, Arabic first and English second. The order of the entries carries the answers: `choice`
 * and `scenario` get the right option first, `steps` gets the right order and `match` the right
 * pairs, with no other mark. Keep that order when editing. The first word of a question, such as
 * cardeva_dose, is its topic, which is stored with each answer.
 */
import { card, choice, type Course, isTrue, lesson, match, mediaCard, scenario, steps, unknown, words } from './course';

/**
 * Shared by the course itself and its first unit, so a change here shows in both. The three
 * colours go from light to dark, with `deep` the darkest; red, for example, falls from 2A to 17 to
 * 0F. Keep that order in a new theme, as PLUM does too.
 */
const BLUE = { from: '#2A7C9C', to: '#17566E', deep: '#0F3D4F' };
/**
 * Used by the second unit alone, which sets no cover of its own. Its lesson is the one here where
 * tries can run out: a question takes one answer per attempt, so the two questions of the first
 * lesson cost at most two of three tries, while this one has six. If the phone skips the `unknown`
 * question, five count towards the score, and four right give 80.
 */
const PLUM = { from: '#8A5683', to: '#5A3354', deep: '#3B2037' };

/** Covers, colours, and every kind of card and question, also two that no phone knows. */
export const CARDEVA_COURSE: Course = {
  id: 'cardeva',
  tag: 'brand',
  title: words(['كارديفا من الألف للياء', 'Cardeva from A to Z']),
  description: words([
    'لمن ينوصف كارديفا، بأي جرعة، وشلون تحجي عنه بدقيقة.',
    'Whom Cardeva is for, in which dose, and how to speak of it in one minute.',
  ]),
  outcomes: [
    words(['تختار الجرعة الصحيحة لكل مريض', 'Choose the right dose for a patient']),
    words(['تجاوب على أكثر سؤالين يسألهم الطبيب', 'Answer the two questions that doctors ask most']),
  ],
  icon: 'stethoscope',
  cover: 'cardeva/cover.svg',
  theme: BLUE,
  certificate: true,
  units: [
    {
      key: 'patients',
      title: words(['المريض', 'The patient']),
      theme: BLUE,
      cover: 'cardeva/patients.svg',
      lessons: [
        lesson('cardeva-1', ['لمن ينوصف', 'Whom it is for'], {
          tries: 3,
          cards: [
            mediaCard(
              'card_image',
              'cardeva/patients.svg',
              ['ضغط الدم المرتفع', 'High blood pressure'],
              ['كارديفا للكبار اللي ضغطهم فوق 140 على 90.', 'Cardeva is for adults with a pressure above 140 over 90.'],
            ),
          ],
          questions: [
            isTrue(['cardeva_patients', ['كارديفا ينوصف للأطفال', 'Cardeva is for children']], false),
            choice(
              ['cardeva_patients', ['أي مريض يناسبه كارديفا؟', 'Which patient is right for Cardeva?']],
              [
                ['عمره 55 وضغطه 150 على 95', 'Aged 55, 150 over 95'],
                ['عمره 30 وضغطه 120 على 80', 'Aged 30, 120 over 80'],
                ['حامل بالشهر الخامس', 'Five months pregnant'],
              ],
            ),
          ],
        }),
        lesson('cardeva-2', ['الجرعات', 'Doses'], {
          tries: 3,
          cards: [
            card(
              ['ابدي بالقليل', 'Begin low'],
              ['ابدي بـ5 ملغ، وراجع المريض بعد 4 أسابيع.', 'Begin with 5 mg, and see the patient again after 4 weeks.'],
            ),
          ],
          questions: [
            steps(
              ['cardeva_dose', ['رتّب الجرعات من الأقل', 'Order the doses from the lowest']],
              [
                ['كارديفا 5', 'Cardeva 5'],
                ['كارديفا 10', 'Cardeva 10'],
                ['كارديفا 20', 'Cardeva 20'],
              ],
            ),
          ],
        }),
      ],
    },
    {
      key: 'talk',
      title: words(['الحديث ويه الطبيب', 'Talking to the doctor']),
      theme: PLUM,
      lessons: [
        lesson('cardeva-3', ['كارديفا بدقيقة', 'Cardeva in one minute'], {
          minutes: 7,
          tries: 3,
          cards: [
            card(
              ['ثلاث جمل', 'Three sentences'],
              [
                'لمن، شكد، وشنو الفرق. كل شي زايد ياخذ من وقت الطبيب.',
                'For whom, how much, and what is different. Anything more takes the doctor’s time.',
              ],
            ),
            mediaCard(
              'card_video',
              'cardeva/talk.webm',
              ['شوف المثال', 'See how it is done'],
              ['ست ثواني تكفي للبداية.', 'Six seconds are enough for a beginning.'],
            ),
            mediaCard(
              'card_html',
              'cardeva/drawers.html',
              ['جرّبها', 'Try it'],
              ['افتح الأدراج الثلاثة.', 'Open the three drawers.'],
            ),
            mediaCard(
              'card_ar',
              'cardeva/model.glb',
              ['مجسّم', 'A model'],
              ['مجسّم ثلاثي الأبعاد.', 'A model in three dimensions.'],
            ),
          ],
          questions: [
            choice(
              [
                'cardeva_dose',
                ['بأي جرعة تبدي؟', 'Which dose does one begin with?'],
                ['البداية دائماً بـ5 ملغ.', 'One always begins with 5 mg.'],
              ],
              [
                ['5 ملغ', '5 mg'],
                ['10 ملغ', '10 mg'],
                ['20 ملغ', '20 mg'],
              ],
            ),
            isTrue(
              [
                'cardeva_dose',
                ['كارديفا إكس آر ينوخذ مرة باليوم', 'Cardeva XR is taken once a day'],
                ['إكس آر يشتغل 24 ساعة.', 'XR works for 24 hours.'],
              ],
              true,
            ),
            match(
              ['cardeva_patients', ['اربط كل مريض بجرعته', 'Match each patient with a dose']],
              [
                [
                  ['أول مرة ياخذه', 'Takes it for the first time'],
                  ['كارديفا 5', 'Cardeva 5'],
                ],
                [
                  ['ضغطه بعده عالي بعد شهر', 'Still high after a month'],
                  ['كارديفا 10', 'Cardeva 10'],
                ],
                [
                  ['ينسى الحباية الثانية', 'Forgets the second tablet'],
                  ['كارديفا إكس آر', 'Cardeva XR'],
                ],
              ],
            ),
            steps(
              ['cardeva_patients', ['رتّب الدقيقة', 'Put the minute in order']],
              [
                ['لمن ينوصف', 'Whom it is for'],
                ['بأي جرعة', 'In which dose'],
                ['شنو الفرق عن غيره', 'What is different about it'],
              ],
            ),
            unknown(['cardeva_patients', ['وين يشتغل الدواء؟', 'Where does the medicine work?']]),
            scenario(
              ['objections', ['شنو تجاوبه؟', 'What do you answer?']],
              ['الطبيب: «مرضاي ما يتحملون سعره».', 'The doctor: “My patients cannot pay for it.”'],
              [
                [['كارديفا 5 بـ6,500 دينار للعلبة، وتكفي شهر', 'Cardeva 5 is 6,500 dinars a box, which lasts a month']],
                [
                  ['السعر مو مهم، المهم الجودة', 'The price does not matter, quality does'],
                  ['الطبيب: «لمرضاي يهم».', 'The doctor: “To my patients it does.”'],
                ],
                [
                  ['أحجي ويه مديري عن خصم', 'I shall ask my manager for a discount'],
                  ['الطبيب: «خبّرني من يصير».', 'The doctor: “Tell me when you have it.”'],
                ],
              ],
            ),
          ],
        }),
      ],
    },
  ],
};
