/** A sheet of paper, in points. */
export interface PaperPage {
  readonly width: number;
  readonly height: number;
  /** Those that the document names itself win. */
  readonly margins?: { readonly vertical: number; readonly horizontal: number };
}

export interface Printer {
  /** Makes a PDF of an HTML document. Answers the address of a temporary file. */
  toPdf(html: string, page: PaperPage): Promise<string>;
  /** Opens the phone's own print dialog. */
  openDialog(html: string, page: PaperPage): Promise<void>;
}
