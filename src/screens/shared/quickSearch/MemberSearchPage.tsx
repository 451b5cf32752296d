import { t } from '@/i18n';
import { ChoicePicker } from '@/ui/components/dialog/FilterDialog';
import { FilteredSearchPage, filterLevels } from './FilteredSearchPage';

/** A search for members. It also has filters for the gender and the team. */
export abstract class MemberSearchPage<Props = object> extends FilteredSearchPage<Props> {
  protected abstract readonly texts: 'screens.discover.searchmember' | 'screens.conversation.createConversation';

  protected get levels() {
    const team = { field: 'teamId', load: 'filterTeamAsync', all: t(`${this.texts}.AllTeams`) } as const;
    return [...filterLevels(this.texts), team];
  }

  protected renderOwnFilters() {
    const genders = (['Male', 'Female'] as const).map(id => ({ id, name: t(`${this.texts}.${id}`) }));
    return (
      <ChoicePicker
        all={t(`${this.texts}.Any`)}
        choices={genders}
        value={this.props.localState.filters.gender}
        onChange={value => this.choose('gender', value)}
      />
    );
  }
}
