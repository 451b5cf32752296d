import type { ComponentType } from 'react';
import { DisplayViewType } from '@/ui/sideBar/actions';

const intramural = () => require('../../intramural/default/IntramuralDefaultScreen').IntramuralDefaultScreen;

/** The school's homes; a home's module runs when it is first shown. */
const HOMES: Partial<Record<number, () => ComponentType<any>>> = {
  [DisplayViewType.Fitness]: () => require('../../fitness/default/FitnessDefaultScreen').FitnessDefaultScreen,
  [DisplayViewType.Club]: () => require('../../club/default/ClubDefaultScreen').ClubDefaultScreen,
  [DisplayViewType.Reservation]: () =>
    require('../../reservation/default/ReservationDefaultScreen').ReservationDefaultScreen,
};

export const homeOf = (displayViewType?: number): ComponentType<any> => (HOMES[displayViewType ?? 0] ?? intramural)();
