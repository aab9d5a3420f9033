/*
 * Tries out the paper, file and map parts on fixed data. Papers opens a report or a discount paper
 * and exports a workbook; ServerFiles writes a chosen sample into one cache file and points the
 * viewer at it; Maps shows a fixed route next to a live map that is steered by injected scripts.
 * The report builder serves two of them: the viewer shows its document, and the pdf sample prints
 * the same HTML. The live map gets its pins only after its page has sent the ready message.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';

import { monthYear, num, pct } from '@/core/format/figures';
import { moneyText } from '@/core/format/money';
import { type ViewContext, viewContext } from '@/core/format/viewContext';
import { debtsSheet } from '@/features/collect/accountSheets';
import { discountPaperHtml, discountPaperName } from '@/features/collect/discountPaper';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import type { PageHandle } from '@/platform/web-view/port';
import { GhostButton } from '@/ui/button/GhostButton';
import { FileViewerScreen } from '@/ui/files/FileViewerScreen';
import { liveMapPageHtml } from '@/ui/map/liveMapPageHtml';
import { liveFlyToScript, liveSetPinsScript, liveSetUserScript } from '@/ui/map/liveMapScripts';
import { PIN_COLORS, ROUTE_COLORS } from '@/ui/map/mapColors';
import { MapFrame } from '@/ui/map/MapFrame';
import { mapPageHtml } from '@/ui/map/mapPageHtml';
import type { MapPin } from '@/ui/map/mapPin';
import { columnsSvg, lineSvg } from '@/ui/paper/chartSvg';
import { fromBase64 } from '@/ui/paper/fromBase64';
import { TARVO_LOGO_PNG } from '@/ui/paper/logoPng';
import { pdfFonts } from '@/ui/paper/pdfFonts';
import { printPdf, sharePdf } from '@/ui/paper/printPdf';
import { noteHtml, pageHtml, PDF_COLORS, sectionHtml, tableHtml } from '@/ui/paper/reportPage';
import { type ReportDocument, ReportViewer } from '@/ui/paper/ReportViewer';
import { StampedPaper } from '@/ui/paper/StampedPaper';
import { generateAndShareXlsx } from '@/ui/paper/xlsx';
import { Note } from '@/ui/status/Note';

import { Sample } from './Sample';
import { useSay } from './useSay';

/**
 * Derived from the hook, so the builders outside the components can take the wording function as
 * an argument; they are not components and cannot call the hook themselves.
 */
type Say = ReturnType<typeof useSay>;

/** A name that must stay a text wherever it is shown. */
const ODD_NAME = '<img src=x onerror=alert(1)>';

export function PaperSection() {
  return (
    <View style={{ gap: 26 }}>
      <Papers />
      <ServerFiles />
      <Maps />
    </View>
  );
}

/**
 * One figure per month, starting in January. The index makes the month text in report, where the
 * fixed "0" before the number is right for up to nine entries.
 */
const SALES = [118, 142, 131, 176, 169, 204];

/**
 * Builds the document anew on each call, because its words and number formats follow the wording
 * and the context passed in.
 */
async function report(ctx: ViewContext, say: Say): Promise<ReportDocument> {
  const title = say('مبيعات النصف الأول', 'Sales of the first half');
  // The amount is passed on unchanged as the minor figure. The fallback turns a missing result
  // into an empty string, since tiles and cells are given text.
  const dinars = (amount: number) => moneyText(ctx, { minor: amount, currency: 'IQD' }) ?? '';
  // Index 0 asks for 2026-01 and index 5 for 2026-06. Only the part before the first space is kept
  // as the chart label, so a text such as "June 2026" would become "June".
  const months = SALES.map((_, index) => monthYear(ctx, `2026-0${index + 1}`)?.split(' ')[0] ?? '');
  // Fixes the cell order to match the table head: name, pieces, value. The totals row goes through
  // the same helper, and its figures are the sums of the two rows above: 4120 + 3900 = 8020 pieces
  // and 182,000,000 + 171,500,000 = 353,500,000.
  const row = (name: string, pieces: number, amount: number) => [name, num(ctx, pieces), dinars(amount)];
  // The fonts are awaited while the argument is put together, so pageHtml runs only once they are
  // there, and a failure to load them rejects the whole report. SALES.length - 1 hands columnsSvg
  // the index of the last month, 5.
  const html = pageHtml({
    lang: ctx.lang,
    fonts: await pdfFonts(ctx.lang),
    brand: say('مكتب تارفو العلمي', 'Tarvo scientific office'),
    madeAt: say('أُعدّ يوم 1 تموز 2026', 'Made on 1 July 2026'),
    title,
    period: `${monthYear(ctx, '2026-01')} – ${monthYear(ctx, '2026-06')}`,
    tiles: [
      {
        label: say('صافي المبيعات', 'Net sales'),
        value: dinars(940_500_000),
        note: pct(ctx, 12.4, 1, 'always'),
        tone: 'up',
      },
      { label: say('المرتجعات', 'Returns'), value: pct(ctx, 2.4, 1) ?? '', note: pct(ctx, -0.6, 1), tone: 'down' },
      { label: say('الصيدليات', 'Pharmacies'), value: num(ctx, 1482) ?? '' },
    ],
    sections: [
      sectionHtml(
        say('المبيعات بالشهر، مليون دينار', 'Sales by month, million dinars'),
        lineSvg(months, SALES, PDF_COLORS.trust) + columnsSvg(months, SALES, String, SALES.length - 1),
      ),
      sectionHtml(
        say('المندوبون', 'Representatives'),
        tableHtml({
          head: [say('المندوب', 'Representative'), say('القطع', 'Pieces'), say('القيمة', 'Value')],
          rows: [row(say('سارة حسن', 'Sara Hassan'), 4120, 182_000_000), row(ODD_NAME, 3900, 171_500_000)],
          totals: [row(say('المجموع', 'Total'), 8020, 353_500_000)],
        }) + noteHtml(say('طلبات اليوم غير محسوبة.', 'Today’s orders are not counted.')),
      ),
    ],
    footer: say('للاستخدام الداخلي', 'Internal'),
  });
  return { html, name: `${title}.pdf`, title };
}

/**
 * The amounts agree with each other: 5% of the 800,000 being paid is 40,000, and 1,000,000 -
 * 800,000 - 40,000 leaves 160,000. Change them together. The customer's name carries the odd text,
 * and the signature is null, so the paper is also tried without one.
 */
const DISCOUNT = {
  discount: {
    id: 57,
    customer: `صيدلية الشفاء ${ODD_NAME}`,
    cust_acc: '10/245',
    by: 'حسين جبار',
    at: '2026-03-02T08:15:00Z',
    owed_iqd: 1_000_000,
    paying_iqd: 800_000,
    current_pct: 2,
    wanted_pct: 7.5,
    approved_pct: 5,
    discount_iqd: 40_000,
    remaining_after_iqd: 160_000,
    note: 'يسدد نقداً اليوم',
    decided_by: null,
    decided_at: '2026-03-02T11:40:00Z',
    owner_note: null,
  },
  signature: null,
  approver: 'باسم جواد',
};

/**
 * The total is the sum of the accounts: 1,250,000 + 90,000 = 1,340,000. The second account holds
 * the awkward cases for a spreadsheet: leading zeros that a number would lose, a name that reads
 * like a formula, and no province or salesman.
 */
const DEBTS = {
  accounts: [
    {
      cust_acc: '10/245',
      name: 'صيدلية الشفاء / المنصور',
      province: 'بغداد',
      salesman: 'علي',
      open_iqd: 1_250_000,
      count: 3,
      oldest_days: 41,
    },
    { cust_acc: '0077', name: '=1+1', province: null, salesman: null, open_iqd: 90_000, count: 1, oldest_days: 12 },
  ],
  total_iqd: 1_340_000,
};

function Papers() {
  const say = useSay();
  // One value for both papers, so they can never be open together; null means that neither is.
  const [open, setOpen] = useState<'report' | 'discount' | null>(null);
  const [said, setSaid] = useState('');
  const ctx = viewContext(clock.now());
  const close = () => setOpen(null);

  // The outcome of the export is not thrown away: it lands in said and shows up in the sample's
  // heading.
  async function workbook(): Promise<void> {
    const labels = {
      title: say('الديون', 'Debts'),
      customer: say('الزبون', 'Customer'),
      province: say('المحافظة', 'Province'),
      salesman: say('المندوب', 'Salesman'),
      amount: say('المبلغ', 'Amount'),
      count: say('الفواتير', 'Invoices'),
      oldest: say('الأقدم', 'Oldest'),
      total: say('المجموع', 'Total'),
    };
    // debtsSheet returns the file name along with the sheet's content. They are split here because
    // the export takes the name once and the sheets as a list.
    const { fileName, ...sheet } = debtsSheet(DEBTS, labels, '2026-03-05');
    // A spreadsheet does not allow a slash in a sheet name, so this name makes the export deal
    // with one.
    const name = say('الديون / آذار', 'Debts / March');
    setSaid(await generateAndShareXlsx(fileName, [{ ...sheet, name, rtl: ctx.lang === 'ar', boldLastRow: true }]));
  }
  // The report viewer stays mounted and is switched by visible, while the stamped paper is mounted
  // only when open and so starts afresh each time. The discount paper is built from whatever stamp
  // StampedPaper passes, for showing and for sharing alike. The excel callback answers "offline"
  // without doing any work.
  return (
    <Sample name={`ReportViewer, PaperViewer, generateAndShareXlsx · ${said}`}>
      <GhostButton label={say('تقرير المبيعات', 'Sales report')} icon="doc" onPress={() => setOpen('report')} />
      <GhostButton label={say('ورقة الخصم', 'Discount paper')} icon="doc" onPress={() => setOpen('discount')} />
      <GhostButton label={say('ملف الديون', 'Debts workbook')} icon="grid" onPress={() => void workbook()} />
      <ReportViewer
        ctx={ctx}
        visible={open === 'report'}
        title={say('تقرير المبيعات', 'Sales report')}
        build={() => report(ctx, say)}
        excel={async () => 'offline'}
        onClose={close}
      />
      {open === 'discount' && (
        <StampedPaper
          html={(stamp) => discountPaperHtml(DISCOUNT, stamp)}
          share={(stamp) => sharePdf(discountPaperHtml(DISCOUNT, stamp), discountPaperName(DISCOUNT))}
          labels={{
            close: say('إغلاق', 'Close'),
            share: say('مشاركة', 'Share'),
            failed: say('ما صارت المشاركة', 'It was not shared'),
          }}
          onClose={close}
        />
      )}
    </Sample>
  );
}

/** Small files whose names say nothing of what they are. */
const CONTENTS: Readonly<Record<string, (ctx: ViewContext, say: Say) => Promise<Uint8Array>>> = {
  // Makes the full report, prints it to a PDF file and reads the bytes back, so this sample takes
  // longer than the fixed ones.
  pdf: async (ctx, say) => files.read(await printPdf((await report(ctx, say)).html, 'kit.pdf')),
  // Cuts everything up to the last comma, which removes a data-URL prefix. Base64 text has no
  // commas, so the picture data itself stays whole.
  picture: async () => fromBase64(TARVO_LOGO_PNG.replace(/.*,/, '')),
  workbook: async () => new Uint8Array([0x50, 0x4b, 0x03, 0x04, 0, 0]),
  // Begins like a PDF but has no body, so a check of the first characters alone would let it
  // through.
  damaged: async () => new TextEncoder().encode('%PDF-1.7 and nothing more'),
  // Rejects before anything is written, so loadUrl fails and the viewer has to show a file that
  // cannot be had.
  dead: () => Promise.reject(new Error('no such file')),
};

function ServerFiles() {
  const say = useSay();
  const [shown, setShown] = useState<string | null>(null);
  // The viewer calls this to get an address. Each sample overwrites the same path, and the path
  // has no extension, so the kind can be told only from the bytes.
  async function loadUrl(): Promise<string> {
    const bytes = await CONTENTS[shown ?? '']?.(viewContext(clock.now()), say);
    files.write('cache/papers/kit-sample', bytes ?? new Uint8Array());
    return files.uri('cache/papers/kit-sample');
  }
  // The key on the viewer's box remounts it whenever another sample is chosen. Without it the
  // viewer would stay mounted from one sample to the next and keep its state.
  return (
    <Sample name="FileViewerScreen">
      {Object.keys(CONTENTS).map((name) => (
        <GhostButton key={name} label={name} icon="clip" onPress={() => setShown(name)} />
      ))}
      {shown && (
        <View key={shown} style={{ height: 640, borderRadius: 16, overflow: 'hidden' }}>
          <FileViewerScreen fileId={shown} title={say('ملف', 'A file')} loadUrl={loadUrl} shareable />
        </View>
      )}
    </Sample>
  );
}

/**
 * Besides two plain pins there is one with markup in its title and one whose latitude is NaN, a
 * client without a usable position.
 */
const CLIENTS: readonly MapPin[] = [
  { id: 'shifa', lat: 33.3128, lng: 44.3615, title: 'صيدلية الشفاء', color: PIN_COLORS.ordering },
  { id: 'odd', lat: 33.3262, lng: 44.3801, title: ODD_NAME, color: PIN_COLORS.quiet },
  { id: 'nowhere', lat: Number.NaN, lng: 44.4, title: 'بلا موقع', color: PIN_COLORS.direct },
  { id: 'dijla', lat: 33.3024, lng: 44.3921, title: 'مذخر دجلة', color: PIN_COLORS.direct },
];
const STOPS: readonly MapPin[] = [
  { id: '1', lat: 33.3128, lng: 44.3615, title: 'البداية', color: ROUTE_COLORS.start, label: '1', kind: 'start' },
  { id: '2', lat: 33.3262, lng: 44.3801, title: ODD_NAME, color: ROUTE_COLORS.visit, label: '2' },
  { id: '3', lat: 33.3024, lng: 44.3921, title: 'النهاية', color: ROUTE_COLORS.end, label: '3', kind: 'end' },
];
/**
 * Built once when the module loads. The path reuses the coordinates of the stops in array order,
 * so the line runs through 1, 2 and 3, and reordering the stops reroutes it.
 */
const ROUTE = mapPageHtml({ pins: STOPS, path: STOPS.map(({ lat, lng }) => [lat, lng]), interactive: true });
/**
 * Holds only the centre and the zoom; the pins and the user's position are sent in later by start.
 */
const LIVE = liveMapPageHtml({ lat: 33.3152, lng: 44.3661, zoom: 13 });

function Maps() {
  const say = useSay();
  const live = useRef<PageHandle>(null);
  const [selected, setSelected] = useState<string | null>(null);
  const [failed, setFailed] = useState(false);

  // Sends the full list of pins each time, with selected true on the one that matches; null
  // matches none. The pins are copied first, so the shared CLIENTS objects are never changed.
  function select(id: string | null): void {
    setSelected(id);
    live.current?.injectJavaScript(
      liveSetPinsScript(CLIENTS.map((pin) => Object.assign({}, pin, { selected: pin.id === id }))),
    );
  }
  // Selecting nothing doubles as the first drawing of the pins, because select always sends them
  // all.
  function start(): void {
    select(null);
    live.current?.injectJavaScript(liveSetUserScript(33.3152, 44.3721, 400));
  }
  // Both maps write to the same selected and failed states: the heading names the last choice from
  // either, and an error in one shows the note for both. A choice on the route map only changes
  // the heading, while one on the live map also redraws its pins.
  return (
    <Sample name={`MapFrame · ${selected ?? ''}`}>
      {failed && <Note tone="warning" text={say('الخريطة غير متوفرة', 'There is no map')} />}
      <View testID="route" style={{ height: 280, borderRadius: 16, overflow: 'hidden' }}>
        <MapFrame
          html={ROUTE}
          onMessage={(message) => message.type === 'select' && setSelected(message.id)}
          onError={() => setFailed(true)}
        />
      </View>
      <View testID="live" style={{ height: 280, borderRadius: 16, overflow: 'hidden' }}>
        <MapFrame
          ref={live}
          html={LIVE}
          onMessage={(message) => {
            // The page can take scripts once it has reported ready, so the first pins wait for
            // that message. A tap that is not on a pin arrives as its own type and clears the
            // choice.
            if (message.type === 'ready') start();
            else if (message.type === 'select') select(message.id);
            else if (message.type === 'tap') select(null);
          }}
          onError={() => setFailed(true)}
        />
      </View>
      <GhostButton
        label={say('موقعي', 'My place')}
        icon="person"
        onPress={() => live.current?.injectJavaScript(liveFlyToScript(33.3152, 44.3721, 15))}
      />
    </Sample>
  );
}
