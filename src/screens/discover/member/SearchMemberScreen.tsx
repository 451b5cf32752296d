import { endpoint, post } from '@/core/api/endpoint';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { operation } from '@/core/store/slice';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { type ConversationParticipant, participantAdded } from '../../shared/broadcasts';
import { MemberSearchPage } from '../../shared/quickSearch/MemberSearchPage';
import { filterOperations, searchSlice } from '../../shared/quickSearch/searchSlice';
import type { QuickSearchItem } from '../../shared/quickSearch/service';

const { app } = Routes;
const TEXTS = 'screens.discover.searchmember';

const addMember = endpoint((conversationId: string, memberId: string) =>
  post<ConversationParticipant>(
    `/v3/conversation/${encodeURIComponent(conversationId)}/addmember?memberId=${encodeURIComponent(memberId)}`,
    {},
  ),
);

const searchMember = searchSlice('member', {
  ...filterOperations,
  addMember: operation(addMember, {
    args: conversationId => ({ conversationId }),
    broadcast: ({ data, start }) => participantAdded({ conversationId: start.conversationId, participant: data }),
  }),
});

/** Finds members, to see their profile or to add them to a conversation. */
class SearchMember extends MemberSearchPage {
  readonly routeName = app.discover.searchMember;
  protected readonly texts = TEXTS;
  protected readonly placeholder = t(`${TEXTS}.searchmember`);
  protected readonly cancelText = t(`${TEXTS}.Cancel`);

  private handleMember(memberId: string, memberName: string) {
    const { conversationId, navigationActionBack, memberNavigationTo = app.main.player } = this.navParams;
    if (conversationId) this.dispatch(searchMember.actions.addMemberAsync(conversationId, memberId));
    if (navigationActionBack) this.goBack();
    else NavigationService.navigateToPage(memberNavigationTo, { memberId, memberName });
  }

  protected renderRow({ key, value, image = null }: QuickSearchItem) {
    return (
      <LinkRow
        text={value}
        note={t(`${TEXTS}.member`)}
        picture={image}
        isPerson
        onPress={() => this.handleMember(key, value)}
      />
    );
  }
}

export const SearchMemberScreen = connectScreen(searchMember, SearchMember);
