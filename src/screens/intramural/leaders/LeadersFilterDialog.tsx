/*
 * Draws the filter of one list as five pickers in a dialog. Values come from the view model and
 * changes go to the controls, so the dialog holds no copy of the choices. Choosing a new sport
 * makes the controls request its leagues, and a new league its divisions; those lists come back
 * through the view model.
 */
import { View } from 'react-native';
import { t } from '@/i18n';
import { ChoicePicker, FilterDialog } from '@/ui/components/dialog/FilterDialog';
import { Text } from '@/ui/kit';
import { LEADERS, type LeadersTab } from './kinds';
import type { LeadersControls } from './LeadersControls';
import type { LeadersFilter, LeadersViewModel } from './records';

const TEXTS = 'screens.intramural.default';

interface LeadersFilterDialogProps {
  tab: LeadersTab;
  viewModel: LeadersViewModel;
  controls: LeadersControls;
}

export function LeadersFilterDialog({ tab, viewModel, controls }: LeadersFilterDialogProps) {
  const { choicesOf, hasAllSports } = LEADERS[tab];
  // The kinds receive their choices in different shapes; choicesOf brings them to one, with empty
  // arrays for missing lists.
  const { seasonsFrom, seasonsTo, sports } = choicesOf(viewModel);
  // Ties a picker to one filter field, so that the value read and the value changed are the same
  // field. Without `all`, the picker gets no text for an unrestricted choice.
  const picker = (
    field: keyof LeadersFilter,
    choices?: { id: string | number; name: string }[] | null,
    all?: string,
  ) => (
    <ChoicePicker
      choices={choices}
      all={all}
      value={viewModel.filter[field]}
      onChange={value => controls.choose(field, value)}
    />
  );
  return (
    <FilterDialog
      visible={!!viewModel.isFilterOpen}
      title={t(`${TEXTS}.Filter`)}
      cancelText={t(`${TEXTS}.Cancel`)}
      submitText={t(`${TEXTS}.Submit`)}
      onCancel={controls.closeFilter}
      onSubmit={controls.submitFilter}
    >
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
        {picker('seasonFrom', seasonsFrom, t(`${TEXTS}.AllSeasons`))}
        <Text muted>——</Text>
        {picker('seasonTo', seasonsTo, t(`${TEXTS}.AllSeasons`))}
      </View>
      {picker('sportId', sports, hasAllSports ? t(`${TEXTS}.AllSports`) : undefined)}
      {picker('leagueId', viewModel.leagueList, t(`${TEXTS}.AllLeagues`))}
      {picker('divisionId', viewModel.divisionList, t(`${TEXTS}.AllDivisions`))}
    </FilterDialog>
  );
}
