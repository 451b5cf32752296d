import { RawReply } from './router';

/** A document of one page with a title and lines of plain text. */
export function pdfDocument(title: string, lines: string[]): RawReply {
  const write = (text: string) => `(${text.replace(/[\\()]/g, '\\$&')}) Tj`;
  const content = [
    'BT /F1 24 Tf 60 760 Td 24 TL',
    write(title),
    '/F1 13 Tf T*',
    ...lines.map(line => `T* ${write(line)}`),
    'ET',
  ].join('\n');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];

  let body = '%PDF-1.4\n';
  const starts = objects.map((object, index) => {
    const start = body.length;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(start).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${starts.join('')}`;
  const trailer = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`;
  return new RawReply(body + table + trailer, 'application/pdf');
}
