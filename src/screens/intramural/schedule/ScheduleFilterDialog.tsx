import { type TextKey, t } from '@/i18n';
import { ChoicePicker, FilterDialog } from '@/ui/components/dialog/FilterDialog';
import type { ScheduleViewModel, SearchGameFilter } from './records';
import type { ScheduleControls } from './ScheduleControls';

const TEXTS = 'screens.intramural.views.schedule';
type Field = keyof SearchGameFilter;

const choicesOf = (...keys: TextKey[]) => keys.map((key, id) => ({ id, name: t(key) }));

export function ScheduleFilterDialog({
  viewModel,
  controls,
}: {
  viewModel: ScheduleViewModel;
  controls: ScheduleControls;
}) {
  const { filter, hideRefFunctionality, hideRefFromMember } = viewModel;
  const picker = (field: Field, choices?: { id: string | number; name: string }[] | null, all?: TextKey) => (
    <ChoicePicker
      choices={choices}
      all={all && t(all)}
      value={filter[field] as string}
      onChange={value => controls.choose(field, value)}
    />
  );
  return (
    <FilterDialog
      visible={filter.isShowFilterModal}
      title={t(`${TEXTS}.filter`)}
      cancelText={t(`${TEXTS}.cancel`)}
      submitText={t(`${TEXTS}.submit`)}
      onCancel={controls.closeFilter}
      onSubmit={controls.submitFilter}
    >
      {picker('sportId', viewModel.sportsList, `${TEXTS}.allSports`)}
      {picker('leagueId', viewModel.leagueList, `${TEXTS}.allLeagues`)}
      {picker('divisionId', viewModel.divisionList, `${TEXTS}.allDivisions`)}
      {picker('facilityId', viewModel.facilitiesList, `${TEXTS}.allFacilities`)}
      {picker('surfaceId', viewModel.surfacesList, `${TEXTS}.allSurfaces`)}
      {!hideRefFunctionality &&
        !hideRefFromMember &&
        picker('officialId', viewModel.officialsList, `${TEXTS}.allOfficials`)}
      {viewModel.isSchoolAdmin &&
        picker(
          'publishedGames',
          choicesOf(`${TEXTS}.publishedGamesOnly`, `${TEXTS}.unpublishedGamesOnly`, `${TEXTS}.all`),
        )}
      {picker(
        'completeGames',
        choicesOf(
          `${TEXTS}.all`,
          `${TEXTS}.gamesWithResults`,
          `${TEXTS}.gamesWithoutResults`,
          `${TEXTS}.gamesWithResultsForfeit`,
        ),
      )}
    </FilterDialog>
  );
}
