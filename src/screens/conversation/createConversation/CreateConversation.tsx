/*
 * Lets the user pick members from search results and hands them to the chat page. The search text,
 * the filter panel and the result list are run by the base class, while this class adds the
 * selection and draws the page around them. The selection lives in `participants`: rows and the
 * strip above them change it through `toggleMember`, and `finish` reads it. Nothing is sent to the
 * server when the user finishes, as the chat receives just the members.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { SearchField } from '@/ui/components/inputs/SearchField';
import { Avatar } from '@/ui/components/media/Avatar';
import { Button, CheckBox, Container, Icon, ListItem, Pressable, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { MemberSearchPage } from '../../shared/quickSearch/MemberSearchPage';
import { filterOperations, searchSlice } from '../../shared/quickSearch/searchSlice';
import type { QuickSearchItem } from '../../shared/quickSearch/service';
import { Participants } from './Participants';

/**
 * Serves as the prefix of the texts, the route name and the key of the search slice, so a change
 * affects all three.
 */
const TEXTS = 'screens.conversation.createConversation';
const createConversation = searchSlice('member', filterOperations, { key: TEXTS });

/** The user searches for members, and selects those to talk to. The first message then creates the conversation. */
class CreateConversationPage extends MemberSearchPage<{ onRequestClose: () => void }> {
  readonly routeName = TEXTS;
  protected readonly texts = TEXTS;
  protected readonly placeholder = t(`${TEXTS}.search`);
  protected readonly cancelText = t(`${TEXTS}.Cancel`);
  protected readonly noResultText = t(`${TEXTS}.noResult`);
  protected readonly panelWaits = false;
  /**
   * `participants` holds whole items and not just keys, because a chosen member must keep the name
   * and picture after a new search has replaced the results.
   */
  state = { text: '', isShowFilter: false, participants: [] as QuickSearchItem[] };

  /**
   * Compares keys and not objects, since a later search can return the same member as a new
   * object.
   */
  private isPicked = ({ key }: QuickSearchItem) => this.state.participants.some(one => one.key === key);
  /**
   * Adds an unchosen member at the end and removes a chosen one. After Lee and Noor are pressed
   * the list is Lee, Noor; pressing Lee again leaves Noor. A new array is made both times, so the
   * old state isn't changed in place.
   */
  private toggleMember = (member: QuickSearchItem) => {
    const { participants } = this.state;
    this.setState({
      participants: this.isPicked(member)
        ? participants.filter(({ key }) => key !== member.key)
        : [...participants, member],
    });
  };

  private finish = () => {
    // Renames the fields of a search item to those of a chat member.
    const members = this.state.participants.map(({ key: id, value: name, image }) => ({ id, name, image }));
    // With nobody chosen, the page stays open and the user can go on selecting.
    if (!members.length) return showAlert('', t(`${TEXTS}.noParticipantSelectedMessage`), [{ text: t(`${TEXTS}.ok`) }]);
    // The page is shown in a modal, which would otherwise remain above the chat.
    this.props.onRequestClose();
    NavigationService.navigateToPage(Routes.app.conversation.chat, { members });
  };

  /**
   * A row's tick depends on this array as well as on the row's own item. Because `toggleMember`
   * replaces the array, a comparison by identity notices each change.
   */
  protected get rowData() {
    return this.state.participants;
  }

  /**
   * The row and its box share one handler, so a press on either has the same effect. For screen
   * readers the row itself is the checkbox; the inner box is hidden from them and can't take the
   * focus, or the same choice would appear twice.
   */
  protected renderRow(member: QuickSearchItem) {
    const toggle = () => this.toggleMember(member);
    return (
      <ListItem onPress={toggle} aria-checked={this.isPicked(member)} role="checkbox" style={{ gap: 12 }}>
        <CheckBox
          checked={this.isPicked(member)}
          onPress={toggle}
          aria-hidden
          focusable={false}
          style={{ marginLeft: 0 }}
        />
        <Avatar photo={member.image} size={40} />
        <Text numberOfLines={1} style={{ flex: 1 }}>
          {member.value}
        </Text>
      </ListItem>
    );
  }

  /**
   * The open filter panel replaces both the strip and the results. The selection survives this
   * because it is kept in the state of the page, and the button that finishes remains usable in
   * the header.
   */
  render() {
    const { text, isShowFilter, participants } = this.state;
    return (
      <Container grayBg>
        <PageHeader
          title={t(`${TEXTS}.newConversation`)}
          onBack={this.props.onRequestClose}
          right={
            <Button transparent light onPress={this.finish}>
              {t(`${TEXTS}.done`)}
            </Button>
          }
        />
        <View style={styles.search}>
          <SearchField
            text={text}
            onText={this.handleText}
            onSubmit={this.submit}
            placeholder={this.placeholder}
            autoFocus
          />
          <Pressable
            onPress={this.toggleFilter}
            aria-label={t('screens.discover.searchmember.Filter')}
            style={styles.filter}
          >
            <Icon
              name="funnel"
              xs
              style={{ color: isShowFilter ? AppColors.brand.primary : ThemeVariables.brandGrey }}
            />
          </Pressable>
        </View>
        {isShowFilter ? (
          this.renderPanel()
        ) : (
          <>
            <Participants members={participants} onRemove={this.toggleMember} />
            <Text note style={styles.divider}>
              {t(`${TEXTS}.searchResult`)}
            </Text>
            <View style={{ flex: 1 }}>{this.renderResults()}</View>
          </>
        )}
      </Container>
    );
  }
}

/**
 * The area around the small filter icon is 48 by 44, which leaves enough room for a finger.
 */
const styles = StyleSheet.create({
  search: { flexDirection: 'row', alignItems: 'center', paddingLeft: 10, paddingVertical: 6, backgroundColor: '#fff' },
  filter: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
  divider: { paddingHorizontal: 12, paddingVertical: 8 },
});

/**
 * The slice is created once when the module loads, whereas the selection belongs to the mounted
 * page and begins empty with each mount.
 */
export const CreateConversation = connectScreen(createConversation, CreateConversationPage);
