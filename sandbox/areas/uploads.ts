/*
 * Takes picture uploads, keeps them in memory and serves them again by name. storePicture checks
 * the sender, the size and the first bytes, then files the picture under a random name in a map
 * that the other functions read. The pictures last only as long as the process, and the oldest
 * make room for new ones.
 */
import { randomUUID } from 'node:crypto';
import { type Context, post, publicGet, RawReply, rawJson } from '../router';

const MAX_PICTURE_SIZE = 8 * 1024 * 1024;
const MAX_PICTURES = 100;

/** Uploaded pictures. Those in a school's messages belong to that school. */
const pictures = new Map<string, { type: string; body: Buffer; networkId?: string }>();

/**
 * The type is told from the first bytes, not from what the sender claims. Decoding as latin1 turns
 * each byte into one character, so bytes above 127 can be compared as text. In the WebP test the s
 * flag lets the dots match the four size bytes even if one is a line break.
 */
const FILE_SIGNATURES: [type: string, ending: string, test: (body: Buffer) => boolean][] = [
  ['image/png', 'png', body => body.subarray(0, 8).toString('latin1') === '\x89PNG\r\n\x1a\n'],
  ['image/jpeg', 'jpg', body => body.subarray(0, 3).toString('latin1') === '\xff\xd8\xff'],
  ['image/gif', 'gif', body => /^GIF8[79]a/.test(body.subarray(0, 6).toString('latin1'))],
  ['image/webp', 'webp', body => /^RIFF....WEBP/s.test(body.subarray(0, 12).toString('latin1'))],
];

/**
 * Failures have the same fields as a success, so the caller tells them apart by IsDone.
 */
export const refuseUpload = (message: string) => rawJson({ IsDone: false, Data: null, Message: message });

/** Stores a picture under a new name. Replies with its URL and its path. */
export async function storePicture({ member, input, origin }: Context, networkId?: string) {
  if (!member) return refuseUpload('Please sign in first.');
  if (!(input.filedata instanceof File)) return refuseUpload('No file was sent.');
  const body = Buffer.from(await input.filedata.arrayBuffer());
  if (body.length > MAX_PICTURE_SIZE) return refuseUpload('The picture is too large.');
  const kind = FILE_SIGNATURES.find(([, , test]) => test(body));
  if (!kind) return refuseUpload('Only pictures can be uploaded.');
  const [type, ending] = kind;
  const name = `${randomUUID()}.${ending}`;
  pictures.set(name, { type, body, networkId });
  // A Map iterates in the order of insertion, so the first key is the oldest picture. The 101st
  // upload pushes out the first.
  if (pictures.size > MAX_PICTURES) pictures.delete(pictures.keys().next().value!);
  const path = `/Images/Uploads/${name}`;
  return rawJson({ IsDone: true, Data: [origin + path, path], Message: '' });
}

/** Returns true if the path belongs to an uploaded picture. */
export const isUploadedPicture = (path: unknown) =>
  typeof path === 'string' && pictures.has(path.replace('/Images/Uploads/', ''));

/**
 * Deletes a picture only for the school it was stored for. One stored without a school has an
 * undefined networkId, which matches no school, so it stays.
 */
export function deletePicture(path: unknown, networkId: string) {
  const name = String(path).replace('/Images/Uploads/', '');
  if (pictures.get(name)?.networkId === networkId) pictures.delete(name);
}

export const uploads = [
  post('/Upload.ashx', context => storePicture(context)),
  publicGet('/Images/Uploads/:name', ({ params }) => {
    const picture = pictures.get(params.name!);
    if (!picture) return new RawReply('Not found.', 'text/plain', 404);
    // The nosniff header makes browsers keep to the type found at upload instead of guessing
    // another from the content.
    return new RawReply(picture.body, picture.type, 200, { 'x-content-type-options': 'nosniff' });
  }),
];
