import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showAlert } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { TabBar } from '@/ui/components/tabs/TabBar';
import { Body, Button, Container, Footer, Input, Modal, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { changeFilter, type MessageCenterState, messageCenter, type RecipientTab } from '../actions';
import { FilterPanel } from './FilterPanel';
import { FilterRow, LabelledRow } from './FilterRow';
import { FoundMember, FoundTeam } from './FoundRow';
import { filterRequest } from './filterRequest';
import { byIndex, choose, type Level, requestsAfter, type TabName } from './filterTab';
import type { FilterOption, MemberSearchItem, RecipientItem, TeamSearchItem } from './records';

const TEXTS = 'screens.network.messageCenter';
const { actions, types } = messageCenter;

interface AddRecipientsProps {
  state: MessageCenterState;
  dispatch: (action: any) => unknown;
  isVisible: boolean;
  onClose: () => void;
  isAdded: (recipient: RecipientItem) => boolean;
  onAdd: (recipient: RecipientItem) => void;
}

/** In the server's order, because `defaultTab` is an index in this list. */
const TABS: RecipientTab[] = ['all', 'team', 'fitness', 'member', 'email', 'reservation'];
const refuse = (message: string) => showAlert('', message, [{ text: t(`${TEXTS}.Close`), style: 'cancel' }]);

/** Adds recipients by filters, by a search, or by their addresses. The entries stay when the dialog closes. */
export function AddRecipients({ state, dispatch, isVisible, onClose, isAdded, onAdd }: AddRecipientsProps) {
  const { viewModel, networkId, tabs, executedActions } = state;
  const [tab, setTab] = useState<RecipientTab>(TABS[viewModel?.defaultTab ?? 0] ?? 'all');
  const [teamName, setTeamName] = useState('');
  const [emails, setEmails] = useState('');
  const [person, setPerson] = useState({ firstName: '', lastName: '' });
  const [gender, setGender] = useState(byIndex(viewModel?.memberTabGenderDropdown));

  const chooseIn = (name: TabName) => (level: Level, option: FilterOption) => {
    const chosen = choose(name, tabs[name], level, option);
    dispatch(changeFilter(name, chosen.tab));
    for (const request of requestsAfter(name, chosen.tab, level, networkId)) {
      dispatch(actions.getDropDownAsync(request));
    }
    const text = chosen.removed.map(key => t(`${TEXTS}.${key}`)).join('\n');
    if (text) ToastHelper.danger({ text, position: 'center' });
  };

  /** While the options of a filter are loading, no recipients can be added, because the filters are incomplete. */
  const isWaiting = Object.values(executedActions).some(
    ({ type, isExecuting, vo }) => isExecuting && (type === types.addToList || vo?.forTab === tab),
  );
  const submit = () => {
    if (isWaiting) return;
    if (tab === 'email') {
      if (!emails.includes('@')) return refuse(t(`${TEXTS}.PleaseAddValidEmail`));
      return dispatch(actions.addToListAsync(tab, { emails, schoolID: networkId }));
    }
    if (tab === 'member') {
      if (!person.firstName && !person.lastName) return refuse(t(`${TEXTS}.PleaseEnterFirstNameOrLastName`));
      return dispatch(actions.addToListAsync(tab, { ...person, gender: gender?.id, schoolID: networkId }));
    }
    const filter = filterRequest(tab, tabs[tab], networkId);
    dispatch(actions.addToListAsync(tab, tab === 'team' ? { ...filter, teamName } : filter));
  };

  const renderForm = () => {
    if (tab === 'email') {
      return (
        <MultilineTextInput
          value={emails}
          onChangeText={setEmails}
          placeholder={t(`${TEXTS}.Email`)}
          keyboardType="email-address"
          autoCapitalize="none"
          style={styles.emails}
        />
      );
    }
    if (tab === 'member') {
      return (
        <>
          <View style={styles.names}>
            {(['firstName', 'lastName'] as const).map(name => (
              <Input
                key={name}
                value={person[name]}
                onChangeText={text => setPerson({ ...person, [name]: text })}
                placeholder={t(name === 'firstName' ? `${TEXTS}.EnterFirstName` : `${TEXTS}.EnterLastName`)}
                onSubmitEditing={submit}
                style={styles.name}
              />
            ))}
          </View>
          <FilterRow dropdown={viewModel?.memberTabGenderDropdown} value={gender} onChange={setGender} />
        </>
      );
    }
    return (
      <>
        {tab === 'team' && (
          <LabelledRow label={t(`${TEXTS}.TeamName`)}>
            <Input
              value={teamName}
              onChangeText={setTeamName}
              placeholder={t(`${TEXTS}.TeamName`)}
              onSubmitEditing={submit}
              style={{ paddingHorizontal: 0 }}
            />
          </LabelledRow>
        )}
        <FilterPanel
          name={tab}
          tab={tabs[tab]}
          vm={viewModel?.[`${tab}Tab`]}
          onChoose={chooseIn(tab)}
          onChange={change => dispatch(changeFilter(tab, change))}
        />
      </>
    );
  };

  const found = tab === 'team' ? state.foundTeams : tab === 'member' ? state.foundMembers : null;
  const isSearch = tab === 'team' || tab === 'member';
  const tabNames = [
    { name: 'all', text: t(`${TEXTS}.All`) },
    { name: 'team', text: t(`${TEXTS}.Teams`) },
    { name: 'fitness', text: viewModel?.fitnessTab?.fitnessName ?? '', isShown: !!viewModel?.fitnessTab?.showMe },
    {
      name: 'reservation',
      text: viewModel?.reservationTab?.reservationName ?? '',
      isShown: !!viewModel?.reservationTab?.showMe,
    },
    { name: 'member', text: t(`${TEXTS}.Members`) },
    { name: 'email', text: t(`${TEXTS}.Email`) },
  ].filter(({ isShown = true }) => isShown);

  return (
    <Modal visible={isVisible} animationType="fade" onRequestClose={onClose}>
      <Container grayBg>
        <PageHeader title={t(`${TEXTS}.Filters`)} onBack={onClose} />
        <TabBar
          scrolls
          tabs={tabNames}
          selected={tab}
          selectedColor={AppColors.brand.primary}
          onSelect={name => setTab(name as RecipientTab)}
        />
        <View style={{ flex: 1 }}>
          <PagedList<TeamSearchItem | MemberSearchItem>
            key={tab}
            data={found ?? []}
            keyExtractor={item => ('teamId' in item ? item.teamId : item.memberId)}
            extraData={isAdded}
            renderItem={({ item }) =>
              'teamId' in item ? (
                <FoundTeam item={item} isAdded={isAdded} onAdd={onAdd} />
              ) : (
                <FoundMember item={item} isAdded={isAdded} onAdd={onAdd} />
              )
            }
            ListHeaderComponent={
              <>
                {renderForm()}
                {found && found.length > 0 && (
                  <Text note style={styles.heading}>
                    {t(tab === 'team' ? `${TEXTS}.TeamSearchResults` : `${TEXTS}.MemberSearchResults`)}
                  </Text>
                )}
              </>
            }
            ListEmptyComponent={
              found ? <EmptyState picture={tab === 'team' ? 'teams' : 'people'} text={t(`${TEXTS}.None`)} /> : null
            }
            keyboardShouldPersistTaps="handled"
          />
        </View>
        <Footer withPadding>
          <Body>
            <Button full light onPress={onClose}>
              {t(`${TEXTS}.Close`)}
            </Button>
            <LoadingButton full primary isLoading={isWaiting} onPress={submit}>
              {t(isSearch ? `${TEXTS}.Search` : `${TEXTS}.AddToList`)}
            </LoadingButton>
          </Body>
        </Footer>
      </Container>
    </Modal>
  );
}

const styles = StyleSheet.create({
  names: {
    flexDirection: 'row',
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  name: { paddingHorizontal: 12, minWidth: 0 },
  emails: { margin: 12, paddingHorizontal: 12, borderRadius: 6, backgroundColor: '#fff' },
  heading: { paddingHorizontal: 12, paddingVertical: 8 },
});
