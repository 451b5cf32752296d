/** A time at which games of the league can be played. */
export interface TimeSlot {
  day?: string;
  duration?: string;
  dayTime?: string;
  text?: string;
  timeSlot?: string;
  hasAvailableTimeSlot?: boolean;
  hasUnavailableTimeSlot?: boolean;
  /** The IDs of the team's own marks at this time. */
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

/** The times by day of the week, or each one separately. */
export type SlotView = 'week' | 'detail';

export interface SlotRow extends TimeSlot {
  key: string;
  gameType: number;
  /** The title of the group, or empty if this isn't its first row. */
  title: string;
  isFirst: boolean;
  label: string;
  /** The team can play at this time. */
  isOpen: boolean;
  /** In the week view: the team has marked this time in some weeks, but not in all. */
  isPartlyMarked: boolean;
}

/** A row for each time, group after group. */
export const rowsOf = (view: SlotView, { gameTimeSlotsList }: TimeSlotsVm): SlotRow[] =>
  (gameTimeSlotsList ?? []).flatMap(({ gameType, timeSlots, weekNdx, timesOfWeek }, group) =>
    (timeSlots ?? []).map((slot, index) => {
      const isWeek = view === 'week';
      const title = isWeek ? slot.day : `${weekNdx}  (${timesOfWeek})`;
      const isPartlyMarked = isWeek && !!slot.hasAvailableTimeSlot && !!slot.teamUnavailableTimeIds;
      return {
        ...slot,
        key: `${view}-${group}-${index}`,
        gameType,
        title: (index === 0 && title) || '',
        isFirst: index === 0,
        label: (isWeek ? slot.duration : slot.text) ?? '',
        isOpen: !!slot.hasAvailableTimeSlot && !isPartlyMarked,
        isPartlyMarked,
      };
    }),
  );

/** How many more time slots of a week the team may mark as unavailable. */
export const marksLeft = ({ numOfAvailableTimeSlots, minTimeSlotsPerWeek }: Omit<TimeSlotsVm, 'gameTimeSlotsList'>) =>
  Math.max(numOfAvailableTimeSlots - minTimeSlotsPerWeek, 0);
