import type { ComponentType } from 'react';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { DisplayViewType } from '@/ui/sideBar/actions';
import type { EmbeddedHomeProps } from '../../schoolHome/school';

const intramural = () => require('../../intramural/default/IntramuralDefaultScreen').IntramuralDefaultScreen;

/** The school's homes; a home's module runs when it is first shown. */
const HOMES: Partial<Record<number, () => ComponentType<any>>> = {
  [DisplayViewType.Fitness]: () => require('../../fitness/default/FitnessDefaultScreen').FitnessDefaultScreen,
  [DisplayViewType.Club]: () => require('../../club/default/ClubDefaultScreen').ClubDefaultScreen,
  [DisplayViewType.Reservation]: () => NotBuiltHome,
};

export const homeOf = (displayViewType?: number): ComponentType<any> => (HOMES[displayViewType ?? 0] ?? intramural)();

/** Stands in for a home that the app doesn't have yet, and leads back to the school. */
const NotBuiltHome = ({ onNetworkViewSwitched }: EmbeddedHomeProps) => (
  <ScreenFrame
    title={t('components.frame.notBuiltTitle')}
    onBack={() => onNetworkViewSwitched?.(DisplayViewType.Unknown)}
  >
    <EmptyState text={t('components.frame.notBuilt')} />
  </ScreenFrame>
);
