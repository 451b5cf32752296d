import { deviceLanguage } from '@/platform/language';
import type { en } from './en';
import { startTexts } from './startTexts';

type KeysOf<Tables> = { [Path in keyof Tables & string]: `${Path}.${keyof Tables[Path] & string}` }[keyof Tables &
  string];
type Areas = typeof en;
/** The path of a table, a point and the name of its text: "screens.login.password". */
export type TextKey = { [Area in keyof Areas]: KeysOf<ReturnType<Areas[Area]>> }[keyof Areas];
export type TextValues = Record<string, string | number | null | undefined>;
type Table = Record<string, string>;
type Tables = Record<string, () => Record<string, Table>>;

/** Those that have come. */
const texts: Record<'en' | 'zh', Tables> = { ...startTexts };
let language: keyof typeof texts;

/** The device's language decides; a language other than English and Chinese reads the English texts. */
export function setLanguage(name = deviceLanguage()): void {
  language = name === 'zh' ? name : 'en';
}
setLanguage();

export const isChinese = () => language === 'zh';

/** Brings the texts of the later pages, which must not open without them. */
export async function loadTexts(): Promise<void> {
  const [english, chinese] = await Promise.all([import('./en'), isChinese() ? import('./zh') : undefined]);
  texts.en = english.en;
  if (chinese) texts.zh = chinese.zh;
}

/** The tables that have been read from, by path. */
const found = { en: new Map<string, Table>(), zh: new Map<string, Table>() };

function tableOf(name: keyof typeof texts, path: string): Table | undefined {
  const known = found[name].get(path);
  if (known) return known;
  // Most tables bear the name of their area: the others need not be read then.
  const namesake = texts[name][path.split('.')[1] ?? ''];
  for (const area of [namesake, ...Object.values(texts[name])]) {
    const table = area?.()[path];
    if (!table) continue;
    found[name].set(path, table);
    return table;
  }
}

function textOf(name: keyof typeof texts, key: string): string | undefined {
  const end = key.lastIndexOf('.');
  return tableOf(name, key.slice(0, end))?.[key.slice(end + 1)];
}

/** A key that no table holds shows its last part. */
const englishOf = (key: string) => textOf('en', key) ?? key.slice(key.lastIndexOf('.') + 1);

/** Every `{{name}}` in one pass, so that a value may hold braces itself; a missing value leaves its place empty. */
const fill = (text: string, values?: TextValues) => text.replace(/{{(\w+)}}/g, (_, name) => `${values?.[name] ?? ''}`);

/** A text in the device's language. */
export function t(key: TextKey, values?: TextValues): string {
  return fill(textOf(language, key) ?? englishOf(key), values);
}

/** The English text, for choices whose text is what the server stores: show `t(key)`, send `tEnglish(key)`. */
export function tEnglish(key: TextKey, values?: TextValues): string {
  return fill(englishOf(key), values);
}

/** An amount of money; all amounts are dollars. */
export function currency(amount: number | null): string {
  const text = Number(amount)
    .toFixed(2)
    .replace(/\B(?=(\d{3})+\.)/g, ',');
  return isChinese() ? `${text}美元` : `$${text}`;
}
