import { CheckInTypeOption } from '@/checkin/MemberReader';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { MemberSearch } from '../../shared/memberSearch/MemberSearch';
import type { SearchCriteria } from '../../shared/memberSearch/records';
import { searchHandler, showWelcomeScreen } from '../../shared/memberSearch/search';
import type { DeskView } from '../schoolDesk/operations';
import { SchoolDeskPage } from '../schoolDesk/SchoolDeskPage';
import { searchCheckIn } from './actions';
import { FoundMember } from './FoundMember';

const TEXTS = 'screens.network.searchCheckIn';
const { actions } = searchCheckIn;

/** The school's desk for members without a code or a card. The staff search for them. */
class SearchCheckIn extends SchoolDeskPage<typeof searchCheckIn> {
  readonly routeName = Routes.app.main.network.searchCheckIn;
  protected readonly actions = actions;
  protected readonly texts = TEXTS;
  actionHandlers = createHandlers(searchCheckIn, { ...this.deskHandlers, searchMember: searchHandler });

  private search = (criteria: SearchCriteria, pageIndex: number) =>
    this.dispatch(actions.searchMemberAsync({ networkId: this.networkId }, criteria, pageIndex));

  protected renderFinder({ sidAlias = '' }: DeskView) {
    return (
      <MemberSearch
        texts={TEXTS}
        sidAlias={sidAlias}
        found={this.props.localState.found}
        search={this.progress('searchMember')}
        onSearch={this.search}
        onLeave={() => this.dispatch(showWelcomeScreen(searchCheckIn.key))}
        renderMember={member => (
          <FoundMember
            member={member}
            sidAlias={sidAlias}
            isWaiting={this.isBusy}
            onCheckIn={() =>
              this.startCheckIn({ entityId: member.memberId, checkInTypeOption: CheckInTypeOption.MemberId })
            }
          />
        )}
        renderNobody={() => <EmptyState text={t(`${TEXTS}.nobodyFound`)} />}
      />
    );
  }
}

export const SearchCheckInScreen = connectScreen(searchCheckIn, SearchCheckIn);
