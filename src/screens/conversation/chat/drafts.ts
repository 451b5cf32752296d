import { SessionValues } from '@/core/session/SessionValues';
import { chatDrafts } from '@/core/session/storedSession';

/** Removes the sent text from the beginning of the field's text. */
export const withoutSent = (text: string, sent: string) =>
  text.startsWith(sent) ? text.slice(sent.length).trimStart() : text;

function change(chat: string, next: (text: string) => string): void {
  const key = `${SessionValues.get('userId')} ${chat}`;
  chatDrafts.update(texts => ({ ...texts, [key]: next(texts[key] ?? '') || undefined })).catch(() => {});
}

/** The unsent text of each chat. It is stored on the device until the server has received it. */
export const drafts = {
  load: async (chat: string): Promise<string> => {
    const texts = await chatDrafts.load().catch(() => ({}));
    return texts[`${SessionValues.get('userId')} ${chat}`] ?? '';
  },
  save: (chat: string, text: string) => change(chat, () => text),
  dropSent: (chat: string, sent: string) => change(chat, text => withoutSent(text, sent)),
};
