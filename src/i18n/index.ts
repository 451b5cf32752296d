import { deviceLanguage } from '@/platform/language';
import type { en } from './en';
import { startTexts } from './startTexts';

type KeysOf<Tables> = { [Path in keyof Tables & string]: `${Path}.${keyof Tables[Path] & string}` }[keyof Tables &
  string];
type Areas = typeof en;
/** A table's path, a dot and the text's name, such as "screens.login.password". */
export type TextKey = { [Area in keyof Areas]: KeysOf<ReturnType<Areas[Area]>> }[keyof Areas];
export type TextValues = Record<string, string | number | null | undefined>;
type Table = Record<string, string>;
type Tables = Record<string, () => Record<string, Table>>;

/** The texts that are loaded so far. */
const texts: Record<'en' | 'zh', Tables> = { ...startTexts };
let language: keyof typeof texts;

/** By default, the device's language. Every language other than Chinese uses the English texts. */
export function setLanguage(name = deviceLanguage()): void {
  language = name === 'zh' ? name : 'en';
}
setLanguage();

export const isChinese = () => language === 'zh';

/** Loads the texts of all other pages. Those pages can only open after that. */
export async function loadTexts(): Promise<void> {
  const [english, chinese] = await Promise.all([import('./en'), isChinese() ? import('./zh') : undefined]);
  texts.en = english.en;
  if (chinese) texts.zh = chinese.zh;
}

/** A cache of the tables that were already used, by path. */
const found = { en: new Map<string, Table>(), zh: new Map<string, Table>() };

function tableOf(name: keyof typeof texts, path: string): Table | undefined {
  const known = found[name].get(path);
  if (known) return known;
  // Most tables belong to the area in their path, so look there first. Then the other areas needn't load.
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

/** If no table has the key, the last part of the key is shown. */
const englishOf = (key: string) => textOf('en', key) ?? key.slice(key.lastIndexOf('.') + 1);

/** Replaces every `{{name}}` in one pass, because a value may contain braces. A missing value becomes an empty text. */
const fill = (text: string, values?: TextValues) => text.replace(/{{(\w+)}}/g, (_, name) => `${values?.[name] ?? ''}`);

/** A text in the device's language. */
export function t(key: TextKey, values?: TextValues): string {
  return fill(textOf(language, key) ?? englishOf(key), values);
}

/** The English text, for choices that the server stores as text: show `t(key)`, send `tEnglish(key)`. */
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
