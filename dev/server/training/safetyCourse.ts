import { card, choice, type Course, isTrue, lesson, match, steps, words } from './course';

/** Everybody's first course: plain texts, no colours of its own. */
export const SAFETY: Course = {
  id: 'safety',
  tag: 'onboarding',
  title: words(['سلامة الدواء', 'Drug safety']),
  description: words([
    'شنو تسوي من يحجي لك طبيب أو صيدلاني عن عرض جانبي، وشلون تحفظ العينات.',
    'What to do when a doctor or a pharmacist tells you of a side effect, and how to keep samples.',
  ]),
  outcomes: [
    words(['تعرف شنو لازم تبلّغ عنه', 'Know what has to be reported']),
    words(['تكتب تبليغ كامل بدقيقتين', 'Write a full report in two minutes']),
  ],
  icon: 'shield',
  certificate: true,
  units: [
    {
      key: 'reports',
      title: words(['التبليغ', 'Reporting']),
      lessons: [
        lesson('safety-1', ['شنو هو العرض الجانبي', 'What a side effect is'], {
          cards: [
            card(
              ['كل عرض ما متوقع', 'Anything unexpected'],
              [
                'العرض الجانبي هو أي شي يصير للمريض بعد الدواء وما كان مقصود، حتى لو بسيط.',
                'A side effect is anything that happens to a patient after a medicine and was not meant to, even a small thing.',
              ],
            ),
          ],
          questions: [
            isTrue(['side_effects', ['الصداع الخفيف ما ينحسب عرض جانبي', 'A light headache is no side effect']], false),
            choice(
              ['side_effects', ['منو يقرر إذا السبب هو الدواء؟', 'Who decides whether the medicine caused it?']],
              [
                ['قسم سلامة الدواء', 'The drug safety department'],
                ['المندوب', 'The representative'],
                ['الصيدلاني', 'The pharmacist'],
              ],
            ),
          ],
        }),
        lesson('safety-2', ['شوكت تبلّغ', 'When to report'], {
          cards: [
            card(
              ['خلال 24 ساعة', 'Within 24 hours'],
              [
                'بلّغ بنفس اليوم. إذا الحالة خطرة اتصل، ولا تنتظر تكمل المعلومات.',
                'Report on the same day. If it is serious, call, and do not wait until you know everything.',
              ],
            ),
          ],
          questions: [
            choice(
              [
                'reporting',
                [
                  'سمعت عن حالة يوم الخميس العصر. شوكت تبلّغ؟',
                  'You hear of a case on Thursday afternoon. When do you report it?',
                ],
              ],
              [
                ['بنفس اليوم', 'The same day'],
                ['السبت الصبح', 'On Saturday morning'],
                ['بالاجتماع الجاي', 'At the next meeting'],
              ],
            ),
            isTrue(
              ['reporting', ['تكدر تبلّغ حتى إذا ما تعرف اسم المريض', 'You can report without the patient’s name']],
              true,
            ),
          ],
        }),
        lesson('safety-3', ['شنو تكتب بالتبليغ', 'What a report holds'], {
          minutes: 5,
          cards: [
            card(
              ['أربع معلومات', 'Four things'],
              ['المريض، الدواء، شنو صار، ومنو حجى لك.', 'The patient, the medicine, what happened, and who told you.'],
            ),
          ],
          questions: [
            steps(
              ['reporting', ['رتّب الخطوات', 'Put the steps in order']],
              [
                ['اسمع وسجّل', 'Listen and take notes'],
                ['املأ التبليغ', 'Fill in the report'],
                ['ارسله لقسم السلامة', 'Send it to drug safety'],
                ['خبّر مديرك', 'Tell your manager'],
              ],
            ),
            choice(
              ['reporting', ['شنو لازم يكون بالتبليغ؟', 'What must a report hold?']],
              [
                ['اسم الدواء', 'The name of the medicine'],
                ['شنو صار', 'What happened'],
                ['رأيك بالسبب', 'Your view of the cause'],
              ],
              2,
            ),
          ],
        }),
        lesson('safety-4', ['الحالات الخطرة', 'Serious cases'], {
          cards: [
            card(
              ['اتصل أول', 'Call first'],
              [
                'دخول المستشفى أو خطر على الحياة: اتصل فوراً وبعدين اكتب.',
                'Hospital, or danger to life: call at once, and write afterwards.',
              ],
            ),
          ],
          questions: [
            isTrue(
              [
                'reporting',
                ['المريض دخل المستشفى: يكفي تكتب تبليغ', 'The patient is in hospital: a written report is enough'],
              ],
              false,
            ),
          ],
        }),
      ],
    },
    {
      key: 'samples',
      title: words(['العينات', 'Samples']),
      lessons: [
        lesson('safety-5', ['درجات الحرارة', 'Temperatures'], {
          cards: [
            card(
              ['السيارة مو مخزن', 'A car is no store'],
              [
                'بالصيف توصل السيارة فوق 60 درجة. خذ عينات يوم واحد بس.',
                'In summer a car gets hotter than 60 degrees. Take samples for one day only.',
              ],
            ),
          ],
          questions: [
            match(
              ['storage', ['وين ينحفظ كل واحد؟', 'Where is each one kept?']],
              [
                [
                  ['غاستيرا معلّق', 'Gastera Suspension'],
                  ['بالثلاجة بعد الفتح', 'In the fridge once opened'],
                ],
                [
                  ['كارديفا 10', 'Cardeva 10'],
                  ['أقل من 30 درجة', 'Below 30 degrees'],
                ],
              ],
            ),
          ],
        }),
        lesson('safety-6', ['تاريخ النفاذ', 'Expiry dates'], {
          cards: [
            card(null, [
              'شوف التاريخ قبل ما تنطي العينة، مو بعدها.',
              'Look at the date before you hand out a sample, and not after.',
            ]),
          ],
          questions: [
            isTrue(
              ['storage', ['عينة باقيلها أسبوع تنطيها عادي', 'A sample with one week left may be given out']],
              false,
            ),
          ],
        }),
        lesson('safety-7', ['عينة خربانة', 'A damaged sample'], {
          cards: [
            card(null, [
              'لا ترميها. رجّعها للمخزن ويه ملاحظة.',
              'Do not throw it away. Take it back to the store with a note.',
            ]),
          ],
          questions: [
            isTrue(['storage', ['العينة الخربانة ترجع للمخزن', 'A damaged sample goes back to the store']], true),
          ],
        }),
        lesson('safety-8', ['مراجعة', 'Review'], {
          minutes: 6,
          cards: [card(null, ['آخر درس: أسئلة من كل الدورة.', 'The last lesson: questions from the whole course.'])],
          questions: [
            isTrue(['reporting', ['التبليغ خلال 24 ساعة', 'A report is due within 24 hours']], true),
            isTrue(['storage', ['السيارة مكان زين للعينات', 'A car is a good place for samples']], false),
          ],
        }),
      ],
    },
  ],
};
