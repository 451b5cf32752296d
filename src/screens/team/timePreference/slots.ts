/** A time at which games of the league can be played. */
export interface TimeSlot {
  day?: string;
  duration?: string;
  dayTime?: string;
  text?: string;
  timeSlot?: string;
  hasAvailableTimeSlot?: boolean;
  hasUnavailableTimeSlot?: boolean;
  /** The team's own marks at that time. */
  teamUnavailableTimeIds?: string | null;
}

export interface TimeSlotGroup {
  gameType: number;
  timeSlots: TimeSlot[] | null;
  weekNdx?: number;
  timesOfWeek?: number;
}

export interface TimeSlotsVm {
  gameTimeSlotsList?: TimeSlotGroup[] | null;
  minTimeSlotsPerWeek: number;
  numOfAvailableTimeSlots: number;
}

/** The same times by the day of the week, or each for itself. */
export type SlotView = 'week' | 'detail';

export interface SlotRow extends TimeSlot {
  key: string;
  gameType: number;
  /** What the group's first row says of the group; empty on the others. */
  title: string;
  isFirst: boolean;
  label: string;
  /** The team can play then. */
  isOpen: boolean;
  /** The team itself has marked the time, which the league offers. */
  isMarked: boolean;
}

/** One row a slot, the groups one after the other. */
export const rowsOf = (view: SlotView, { gameTimeSlotsList }: TimeSlotsVm): SlotRow[] =>
  (gameTimeSlotsList ?? []).flatMap(({ gameType, timeSlots, weekNdx, timesOfWeek }, group) =>
    (timeSlots ?? []).map((slot, index) => {
      const isWeek = view === 'week';
      const title = isWeek ? slot.day : `${weekNdx}  (${timesOfWeek})`;
      const isMarked = isWeek && !!slot.hasAvailableTimeSlot && !!slot.teamUnavailableTimeIds;
      return {
        ...slot,
        key: `${view}-${group}-${index}`,
        gameType,
        title: (index === 0 && title) || '',
        isFirst: index === 0,
        label: (isWeek ? slot.duration : slot.text) ?? '',
        isOpen: !!slot.hasAvailableTimeSlot && !isMarked,
        isMarked,
      };
    }),
  );

/** How many times a week the team may still call off. */
export const marksLeft = ({ numOfAvailableTimeSlots, minTimeSlotsPerWeek }: Omit<TimeSlotsVm, 'gameTimeSlotsList'>) =>
  Math.max(numOfAvailableTimeSlots - minTimeSlotsPerWeek, 0);
