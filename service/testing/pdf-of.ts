import { PDFDocument } from '@napi-rs/canvas';

/** A file of sheets in these sizes, each filled with the colour. */
export function pdfOf(sizes: readonly (readonly [number, number])[], color = '#ffffff'): Blob {
  const pdf = new PDFDocument();
  for (const [width, height] of sizes) {
    const sheet = pdf.beginPage(width, height);
    sheet.fillStyle = color;
    sheet.fillRect(0, 0, width, height);
    pdf.endPage();
  }
  return new Blob([new Uint8Array(pdf.close())]);
}
