import { keepJpeg } from '../web/keepJpeg';
import { BAND, LABEL, LINE_HEIGHT, type Stamp, STAMPED, type StampLine } from './port';

const { width: WIDTH, height: HEIGHT } = STAMPED;
const LABEL_ROOM = WIDTH - 2 * (LABEL.margin + LABEL.padX);

const heightOf = (lines: readonly StampLine[]) =>
  lines.reduce((sum, { size, gap = 0 }) => sum + gap + size * LINE_HEIGHT, 0);

function take(pen: CanvasRenderingContext2D, { size, fontFamily, letterSpacing = 0 }: StampLine) {
  return Object.assign(pen, { font: `${size}px "${fontFamily}", sans-serif`, letterSpacing: `${letterSpacing}px` });
}

/** `inset` counts from the side at which the lines start. */
function write(pen: CanvasRenderingContext2D, lines: readonly StampLine[], inset: number, top: number, rtl: boolean) {
  Object.assign(pen, { textAlign: rtl ? 'right' : 'left', textBaseline: 'middle' });
  lines.forEach((line, at) => {
    const middle = top + heightOf(lines.slice(0, at + 1)) - (line.size * LINE_HEIGHT) / 2;
    pen.fillStyle = `rgba(255,255,255,${line.opacity ?? 1})`;
    take(pen, line).fillText(line.text, rtl ? WIDTH - inset : inset, middle, WIDTH - 2 * inset);
  });
}

export const stamp: Stamp = {
  Host: () => null,
  async draw(uri, { label, band, rtl }) {
    const photo = await createImageBitmap(await (await fetch(uri)).blob());
    const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT });
    const pen = canvas.getContext('2d') as CanvasRenderingContext2D;
    const scale = Math.max(WIDTH / photo.width, HEIGHT / photo.height);
    const [width, height] = [photo.width * scale, photo.height * scale];
    pen.direction = 'ltr';
    pen.drawImage(photo, (WIDTH - width) / 2, (HEIGHT - height) / 2, width, height);
    photo.close();

    const widest = Math.max(0, ...label.map((line) => take(pen, line).measureText(line.text).width));
    const boxWidth = Math.min(widest, LABEL_ROOM) + 2 * LABEL.padX;
    const x = rtl ? WIDTH - LABEL.margin - boxWidth : LABEL.margin;
    pen.fillStyle = LABEL.fill;
    pen.roundRect(x, LABEL.margin, boxWidth, heightOf(label) + 2 * LABEL.padY, LABEL.radius);
    pen.fill();
    write(pen, label, LABEL.margin + LABEL.padX, LABEL.margin + LABEL.padY, rtl);

    const top = HEIGHT - heightOf(band) - 2 * BAND.padY;
    pen.fillStyle = BAND.fill;
    pen.fillRect(0, top, WIDTH, HEIGHT - top);
    write(pen, band, BAND.padX, top + BAND.padY, rtl);
    return keepJpeg(canvas, WIDTH, HEIGHT, STAMPED.quality);
  },
};
