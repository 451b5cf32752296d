export interface SentFile {
  name: string;
  body: Buffer;
}

/** The fields and files of a multipart form. */
export function readMultipart(body: Buffer, type: string) {
  const boundary = /boundary="?([^";]+)/.exec(type)?.[1];
  if (!boundary) throw new Error('The form has no boundary.');
  const fields: [string, string][] = [];
  const files: SentFile[] = [];
  // latin1 keeps every byte, whatever it stands for.
  const parts = `\r\n${body.toString('latin1')}`.split(`\r\n--${boundary}`).slice(1, -1);
  for (const part of parts) {
    const end = part.indexOf('\r\n\r\n');
    const headers = Buffer.from(part.slice(0, end), 'latin1').toString();
    const content = Buffer.from(part.slice(end + 4), 'latin1');
    const name = /[ ;]name="([^"]*)"/.exec(headers)?.[1] ?? '';
    const fileName = /filename="([^"]*)"/.exec(headers)?.[1];
    if (fileName === undefined) fields.push([name, content.toString()]);
    else files.push({ name: fileName, body: content });
  }
  return { fields, files };
}
