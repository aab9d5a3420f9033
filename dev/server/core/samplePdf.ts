const escaped = (line: string) => line.replaceAll(/[()\\]/g, String.raw`\$&`);

/**
 * Latin text as a PDF, small but whole: readers open it. A form feed begins a new page. `padding` adds so many bytes
 * that nothing draws.
 */
export function samplePdf(words: string, padding = 0): Buffer {
  const pages = words.split('\f').map((page) => {
    const lines = page.split('\n').map((line) => `(${escaped(line)}) Tj`);
    return `BT /F1 16 Tf 28 TL 56 780 Td ${lines.join(' T* ')} ET`;
  });
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Kids[${pages.map((_, at) => `${4 + 2 * at} 0 R`).join(' ')}]/Count ${pages.length}>>`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
    ...pages.flatMap((page, at) => [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents ${5 + 2 * at} 0 R/Resources<</Font<</F1 3 0 R>>>>>>`,
      `<</Length ${page.length}>>stream\n${page}\nendstream`,
    ]),
  ];
  const starts: number[] = [];
  let text = `%PDF-1.4\n${padding > 0 ? `%${'-'.repeat(padding)}\n` : ''}`;
  for (const [index, object] of objects.entries()) {
    starts.push(text.length);
    text += `${index + 1} 0 obj${object}\nendobj\n`;
  }
  const table = starts.map((start) => `${String(start).padStart(10, '0')} 00000 n \n`).join('');
  const size = objects.length + 1;
  return Buffer.from(
    `${text}xref\n0 ${size}\n0000000000 65535 f \n${table}trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${text.length}\n%%EOF\n`,
  );
}
