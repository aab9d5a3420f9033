/** The name under which a shown PDF is shared. */
export function pdfShareName(title: string | null | undefined, id: string): string {
  const name = (title ?? '')
    .replace(/\.pdf$/i, '')
    // eslint-disable-next-line no-control-regex
    .replace(/[\\/:*?"<>|\u0000-\u001f]+/g, ' ')
    .trim()
    .slice(0, 80);
  return `${name || `file-${id}`}.pdf`;
}
