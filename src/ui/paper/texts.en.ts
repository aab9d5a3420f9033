export const en = {
  // a report that is shown as a PDF
  'paper.share_pdf': 'Share PDF',
  'paper.share_excel': 'Share Excel',
  'paper.not_made': 'The report could not be made',
  'paper.not_shown': 'The report cannot be shown here, but you can share it',
  'paper.not_shared': 'It was not shared. Try again',
  'paper.excel_needs_internet': 'The Excel file needs the internet',

  // a file of the server
  'files.attachment': 'Attachment',
  'files.close': 'Close',
  'files.could_not_open': 'The file could not be opened. Go back and try again',
  'files.excel_body': 'This is an Excel file. Another app on your phone opens it',
  'files.open_file': 'Open the file',
  'files.share': 'Share',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    'ui/paper': typeof en;
  }
}
