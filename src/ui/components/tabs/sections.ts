/** A header row in a list. It stays visible while the rows below it scroll. */
export interface StickySection<Item = any> {
  key: string;
  /** 0 for a top-level header. Above 0 for a header that belongs to the top-level header before it. */
  level: number;
  /** The top of the row, measured from the top of the list. */
  y: number;
  height: number;
  /** The list item of the header. */
  data: Item;
}

/** A top-level header, with the nested headers that are stuck under it. */
export interface StickyGroup {
  key: string;
  y: number;
  height: number;
  sections: StickySection[];
}

export const sortSections = (sections: StickySection[] = []): StickySection[] =>
  [...sections].sort((a, b) => a.y - b.y);

const isLaidOut = ({ y, height }: StickySection, index: number) => index === 0 || (y > 0 && height > 0);

/** The height of the last group among the first `count` sections. */
function lastGroupHeight(sections: StickySection[], count: number): number {
  let height = 0;
  for (let index = count - 1; index >= 0; index--) {
    const section = sections[index]!;
    height += section.height;
    if (section.level === 0) break;
  }
  return height;
}

/**
 * Returns how many headers are stuck under the bars at a scroll offset. `headerShift` is how far the page's header has
 * collapsed.
 */
export function stuckCount(sections: StickySection[], offset: number, headerShift: number): number {
  let count = 0;
  for (const [index, section] of sections.entries()) {
    const isReached = offset + lastGroupHeight(sections, count) >= section.y + headerShift;
    if (!isReached || !isLaidOut(section, index) || offset <= 0) break;
    count++;
  }
  return count;
}

/** Returns the groups to render. These are the last two, because the later one pushes the earlier one out. */
export function visibleGroups(sections: StickySection[], count: number): StickyGroup[] {
  const groups: StickyGroup[] = [];
  for (const section of sections.slice(0, count)) {
    const group = groups.at(-1);
    if (section.level === 0 || !group) {
      groups.push({ key: section.key, y: section.y, height: section.height, sections: [section] });
    } else {
      group.height += section.height;
      group.sections.push(section);
    }
  }
  return groups.slice(-2);
}
