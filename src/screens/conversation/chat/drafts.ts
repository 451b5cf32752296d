import { SessionValues } from '@/core/session/SessionValues';
import { chatDrafts } from '@/core/session/sessionStorage';

/** What is left in the field once the text at its beginning has been sent. */
export const withoutSent = (text: string, sent: string) =>
  text.startsWith(sent) ? text.slice(sent.length).trimStart() : text;

function change(chat: string, next: (text: string) => string): void {
  const key = `${SessionValues.get('userId')} ${chat}`;
  chatDrafts.update(texts => ({ ...texts, [key]: next(texts[key] ?? '') || undefined })).catch(() => {});
}

/** What was typed into each chat, kept on the device until the server has it. */
export const drafts = {
  load: async (chat: string): Promise<string> => {
    const texts = await chatDrafts.load().catch(() => ({}));
    return texts[`${SessionValues.get('userId')} ${chat}`] ?? '';
  },
  save: (chat: string, text: string) => change(chat, () => text),
  dropSent: (chat: string, sent: string) => change(chat, text => withoutSent(text, sent)),
};
