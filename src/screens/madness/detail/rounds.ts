import { type TextKey, t } from '@/i18n';

const NAMED_ROUNDS = 8;

/** For each round, the field that holds its points in a standing, and its label. */
export const roundsOf = (count: number) =>
  Array.from({ length: count }, (_, index) => {
    const number = index + 1;
    return {
      field: `round${number}Points` as const,
      label: number <= NAMED_ROUNDS ? t(`screens.madness.detail.RD${number}` as TextKey) : `RD${number}`,
    };
  });
