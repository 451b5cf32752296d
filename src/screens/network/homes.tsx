import type { ComponentType } from 'react';
import { DisplayViewType } from '@/core/shownSchool';
import { ClubScreen } from '../club/ClubScreen';
import { IntramuralScreen } from '../intramural/IntramuralScreen';
import { FitnessHome } from '../sessions/fitness';
import { ReservationHome } from '../sessions/reservation';

const intramural = () => IntramuralScreen;

/** The school's homes. They are inside functions, so that a home's module runs only when the home is first shown. */
const HOMES: Partial<Record<number, () => ComponentType<any>>> = {
  [DisplayViewType.Fitness]: () => FitnessHome,
  [DisplayViewType.Club]: () => ClubScreen,
  [DisplayViewType.Reservation]: () => ReservationHome,
};

export const homeOf = (displayViewType?: number): ComponentType<any> => (HOMES[displayViewType ?? 0] ?? intramural)();
