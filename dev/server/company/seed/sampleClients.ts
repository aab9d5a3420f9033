/*
 * Builds the fixed set of sample clients once, when the module loads, out of two tables: `LISTS`
 * says how many of each kind an employee holds and where, and `BY_HAND` sets particular clients by
 * number. `makeSamples` places the written ones first and fills each list up with clients from
 * `clientOf`, whose details come from dice thrown by client number. The clients are the same for
 * every state; only the assignments, which turn holders into entries on employees' lists, take
 * dates from it.
 */
import { addDays } from '../../../../src/core/format/days';
import { idOf } from '../../people';
import { firstDayOf, instantOn } from '../calendar';
import { clientIdOf } from '../clientId';
import { AREAS, DEPOTS, type Quarter } from '../places';
import type { Assignment, Client } from '../records';
import { SPECIALITIES } from '../specialities';
import { clientName } from './clientNames';
import { diceOf } from './dice';
import { seeded } from './seeded';

type Kind = Client['kind'];

export interface Sample {
  /**
   * Unique, and the seed of the client's dice here and of its orders elsewhere, so a new number
   * means another client with other habits.
   */
  readonly no: number;
  readonly client: Client;
  /** Employees' numbers. The first one sells to it. */
  readonly holders: readonly number[];
  /** Its place among the first holder's clients of that kind; those written by hand come first. */
  readonly rank: number;
}

const [SARA, ALI, AHMED] = [1003, 1007, 1062];
/**
 * Ids of areas, counted from 1.
 */
const KARKH = [1, 2, 3, 4, 5];
const RUSAFA = [6, 7, 8];
/**
 * Areas whose clients `LISTS` gives to nobody: they get no holders and so no assignments.
 */
const UNHELD = [12, 13, 14, 15];

/** Holder, areas, and how many of each kind, with those written by hand. */
const LISTS: readonly (readonly [number | null, readonly number[], Partial<Record<Kind, number>>])[] = [
  // with the pharmacy that she shares with Ahmed her list has 120
  [SARA, [1, 2, 3], { pharmacy: 30, doctor: 88, beauty_center: 1 }],
  [ALI, KARKH, { pharmacy: 30, store: 1 }],
  [1061, [4, 5], { doctor: 38, other: 2 }],
  [1011, RUSAFA, { pharmacy: 30 }],
  [AHMED, RUSAFA, { pharmacy: 30, doctor: 50, beauty_center: 10 }],
  [1060, RUSAFA, { pharmacy: 30, doctor: 16, beauty_center: 4 }],
  [1008, [10], { pharmacy: 30, doctor: 38, other: 2 }],
  [1009, [11], { pharmacy: 30, doctor: 38, other: 2 }],
  [1002, KARKH, { doctor: 10 }],
  [1004, RUSAFA, { doctor: 10 }],
  [1005, [10], { doctor: 10 }],
  [null, UNHELD, { pharmacy: 30, doctor: 32, store: 4, other: 4 }],
];

/**
 * Spread it before any other `location_status`: the later property wins, which is how 27 and 28
 * become proposed.
 */
const pin = (lat: number, lng: number) => ({ lat, lng, location_status: 'verified' }) as const;
const named = (arabic_name: string | null, name: string) => ({ arabic_name, name });
/**
 * Shared by 25 and 26, whose pins are only about 40 metres apart. It is what `clientOf` makes for
 * 25 anyway; 26 would have got its own.
 */
const TWINS_PHONE = '+9647801000025';

/** By number: kind, area, holders, and what is not left to chance. */
const BY_HAND = new Map<number, readonly [Kind, number, readonly number[], Partial<Client>]>([
  [
    21,
    [
      'pharmacy',
      6,
      [AHMED, SARA],
      { ...named('صيدلية النور', 'Al Noor Pharmacy'), ...pin(33.3041, 44.4262), cust_acc: '41048' },
    ],
  ],
  [
    22,
    [
      'pharmacy',
      1,
      [SARA, ALI],
      { ...named('صيدلية دجلة', 'Dijla Pharmacy'), ...pin(33.3158, 44.3471), over_warning: true },
    ],
  ],
  [
    23,
    [
      'doctor',
      2,
      [SARA],
      {
        ...named('د. مها الراوي', 'Dr. Maha Al-Rawi'),
        ...pin(33.3117, 44.3648),
        speciality: 'cardiology',
        class: 'A',
        clinics: [{ lat: 33.3135, lng: 44.3434 }],
      },
    ],
  ],
  [
    24,
    [
      'pharmacy',
      1,
      [ALI],
      { ...named(null, 'Al Shifa Pharmacy'), area_id: null, lat: null, lng: null, location_status: null },
    ],
  ],
  [
    25,
    [
      'pharmacy',
      3,
      [SARA],
      {
        ...named('صيدلية الشفاء', 'Al Shifaa Pharmacy'),
        ...pin(33.2996, 44.3381),
        phone: TWINS_PHONE,
        cust_acc: '41034',
      },
    ],
  ],
  [
    26,
    [
      'pharmacy',
      3,
      [ALI],
      { ...named('صيدليه الشفاء', 'Alshifaa Pharmacy'), ...pin(33.29996, 44.3381), phone: TWINS_PHONE },
    ],
  ],
  [
    27,
    [
      'doctor',
      1,
      [SARA],
      {
        ...named('د. أحمد عبد الله الجبوري', 'Dr. Ahmed Abdullah Al-Jubouri'),
        ...pin(33.3172, 44.3419),
        location_status: 'proposed',
      },
    ],
  ],
  [
    28,
    [
      'pharmacy',
      1,
      [ALI],
      { ...named('صيدلية الأمل', 'Al Amal Pharmacy'), ...pin(33.3129, 44.3502), location_status: 'proposed' },
    ],
  ],
  [
    29,
    ['doctor', 8, [AHMED], { ...named('د. ليلى الأسدي', 'Dr. Layla Al-Asadi'), ...pin(33.3271, 44.4518), closed: true }],
  ],
  // probably the same as 28
  [30, ['pharmacy', 1, [SARA], { ...named('صيدلية الامل', 'Alamal Pharmacy'), ...pin(33.3134, 44.3509) }]],
  // a name that breaks careless markup
  [31, ['pharmacy', 2, [ALI], { ...named('صيدلية سما <&> نور', 'Sama <&> Noor Pharmacy'), ...pin(33.3098, 44.3671) }]],
]);
/** Ali added it yesterday, and it waits for his supervisor. */
export const WAITING = 28;

/**
 * One letter for each twentieth: 15 percent A, 30 B, 35 C and 20 D.
 */
const CLASSES = 'AAABBBBBBCCCCCCCDDDD'.split('') as readonly Client['class'][];

/**
 * The dice are read in a fixed order, down to the fields of the returned object. A throw added,
 * dropped or moved changes what comes after it for that client.
 */
function clientOf(no: number, kind: Kind, areaId: number, nameAt: number): Client {
  const dice = diceOf('client', no);
  // Found by position, so `AREAS` has to stay in the order of its ids.
  const area = AREAS[areaId - 1] as Quarter;
  const { ar, en } = clientName(kind, nameAt);
  const isPharmacy = kind === 'pharmacy';
  const isPinned = dice.chance(0.9);
  // Up to 0.009 degrees either way, about a kilometre from north to south. Without a pin both
  // coordinates are null, and no dice are thrown for them.
  const near = (degrees: number) => (isPinned ? Number((degrees + dice.between(-900, 900) / 1e5).toFixed(5)) : null);
  // Seven ninths of the nine tenths with a pin: over all clients 70 percent are verified, 20
  // proposed and 10 have no place.
  const status = dice.chance(7 / 9) ? 'verified' : 'proposed';
  // Pharmacy 36 gets account 42036 and, as a multiple of 12 that is no doctor, no phone. The
  // accounts written by hand lie below 42000 and cannot clash. A pharmacy's province needs at
  // least one depot that serves it, or there is no key to read.
  return {
    id: clientIdOf(no),
    name: en,
    arabic_name: ar,
    kind,
    speciality: kind === 'doctor' ? dice.pick(SPECIALITIES).code : null,
    class: dice.chance(0.03) ? null : dice.pick(CLASSES),
    phone: kind !== 'doctor' && no % 12 === 0 ? null : `+9647801000${String(no).padStart(3, '0')}`,
    area_id: area.id,
    province_code: area.province,
    lat: near(area.lat),
    lng: near(area.lng),
    location_status: isPinned ? status : null,
    clinics: [],
    cust_acc: isPharmacy ? String(42_000 + no) : null,
    depot: isPharmacy ? dice.pick(DEPOTS.filter(({ serves }) => serves.includes(area.province))).key : null,
    over_warning: false,
    closed: false,
    merged_into: null,
  };
}

function makeSamples(): readonly Sample[] {
  const samples: Sample[] = [];
  // Names used so far of each kind. The count runs on from one employee's list to the next, so
  // that two lists do not start with the same names.
  const names = new Map<Kind, number>();
  let free = 0;
  // Numbers are dealt out in the order of this table and of the kinds in each row, so a row put in
  // the middle or a changed count renumbers the clients after it.
  for (const [holder, areas, counts] of LISTS)
    for (const [kind, count] of Object.entries(counts) as [Kind, number][]) {
      // Only the first holder's list counts a written client: 22 is among Sara's 30 pharmacies,
      // not Ali's. Its holder needs a count for that kind in `LISTS`, or the client is never made.
      const written = [...BY_HAND].filter(([, [of, , holders]]) => of === kind && holders[0] === holder);
      // The written facts come last and replace what the dice gave. Each entry has a name, so the
      // name index 0 never shows.
      for (const [rank, [no, [, area, holders, facts]]] of written.entries())
        samples.push({ no, rank, holders, client: { ...clientOf(no, kind, area, 0), ...facts } });
      // The count includes the written ones: Sara has 3 such pharmacies, and 27 are added. A list
      // of 30 ends at rank 29, and `buyersOf` picks its silent and new pharmacies by such ranks.
      for (let rank = written.length; rank < count; rank++) {
        // Steps over the numbers taken by hand: after 20 comes 32.
        do free++;
        while (BY_HAND.has(free));
        const nameAt = names.get(kind) ?? 0;
        names.set(kind, nameAt + 1);
        // Areas take turns by rank: with areas 1, 2 and 3, rank 3 is back in area 1.
        const client = clientOf(free, kind, areas[rank % areas.length] as number, nameAt);
        samples.push({ no: free, rank, holders: holder ? [holder] : [], client });
      }
    }
  // Written clients were added list by list, out of number order.
  return samples.toSorted((a, b) => a.no - b.no);
}

/** The same on every day, and made in a few milliseconds. */
export const SAMPLES = makeSamples();

export const sampleClients = (): readonly Client[] => SAMPLES.map(({ client }) => client);

/** The last 24 of Sara's doctors are from an older list, and she no longer calls on them. */
export const isOlder = ({ client, holders, rank }: Sample): boolean =>
  holders[0] === SARA && client.kind === 'doctor' && rank >= 64;

/**
 * One entry for each holder, so a shared client such as 21 stands on two lists under two ids.
 */
export const sampleAssignments = seeded((state): readonly Assignment[] =>
  SAMPLES.flatMap((sample) =>
    sample.holders.map((holder): Assignment => {
      const waits = sample.no === WAITING;
      // The waiting client dates from the day before the state's first day, the others from the
      // day their holder started work.
      const since = waits ? addDays(firstDayOf(state), -1) : (state.people.get(idOf(holder))?.startedOn as string);
      return {
        id: `a-${holder}-${sample.no}`,
        client_id: sample.client.id,
        employee_id: idOf(holder),
        status: waits ? 'waiting' : 'active',
        group: isOlder(sample) ? 'older' : 'main',
        created_at: instantOn(since, 600),
      };
    }),
  ),
);
