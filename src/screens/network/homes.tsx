import type { ComponentType } from 'react';
import { DisplayViewType } from '@/core/shownSchool';

const intramural = () => require('../intramural/IntramuralScreen').IntramuralScreen;

/** The school's homes; a home's module runs when it is first shown. */
const HOMES: Partial<Record<number, () => ComponentType<any>>> = {
  [DisplayViewType.Fitness]: () => require('../sessions/fitness').FitnessHome,
  [DisplayViewType.Club]: () => require('../club/ClubScreen').ClubScreen,
  [DisplayViewType.Reservation]: () => require('../sessions/reservation').ReservationHome,
};

export const homeOf = (displayViewType?: number): ComponentType<any> => (HOMES[displayViewType ?? 0] ?? intramural)();
