import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';
import { t } from '@/i18n';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Button, Container, Header, Input, Item, Spinner } from '@/ui/kit';
import { StyleHelper } from '@/ui/styles';
import { AdminService, type SiteManagerMemberItem } from '../AdminService';

const { admin } = Routes.app;

const manageMembers = defineSlice(
  'admin.ManageMembers',
  emptySlice(),
  { searchMember: loading(AdminService.getMembers, { args: text => ({ text }) }) },
  {},
  { prefix: 'screens.admin.manageMembers' },
);

/** Finds the members of all schools by their mail address. */
class ManageMembers extends AuthorizedScreen<typeof manageMembers.initialState, object, { text: string }> {
  readonly routeName = admin.manageMembers;
  state = { text: '' };

  private search = () => {
    if (this.state.text) this.dispatch(manageMembers.actions.searchMemberAsync(this.state.text));
  };

  private renderMember = ({ item: { memberId, name, email } }: { item: SiteManagerMemberItem }) => (
    <View style={styles.row}>
      <MenuCard
        title={name}
        note={email}
        onPress={() => NavigationService.navigateToPage(admin.memberDetails, { id: memberId })}
      />
    </View>
  );

  render() {
    const search = this.progress('searchMember');
    return (
      <Container grayBg>
        <Header toolbarDefaultBg withSearchBar {...StyleHelper.userHeaderStyle}>
          <Item regular style={styles.field}>
            <Input
              value={this.state.text}
              onChangeText={text => this.setState({ text })}
              onSubmitEditing={this.search}
              placeholder={t('screens.admin.manageMembers.enterEmail')}
              returnKeyType="search"
              autoCapitalize="none"
              autoCorrect={false}
            />
          </Item>
          <Button transparent light onPress={this.goBack} style={{ alignSelf: 'center' }}>
            {t('screens.admin.manageMembers.cancel')}
          </Button>
        </Header>
        {search?.error ? (
          <LoadFailure error={search.error} onRetry={this.search} />
        ) : (
          <PagedList
            data={(search?.data as SiteManagerMemberItem[] | null) ?? []}
            keyExtractor={({ memberId }) => memberId}
            renderItem={this.renderMember}
            ListFooterComponent={search?.isExecuting ? <Spinner style={{ height: 70 }} /> : null}
          />
        )}
      </Container>
    );
  }
}

const styles = StyleSheet.create({
  field: { flex: 1, height: 38, alignSelf: 'center', backgroundColor: '#fff' },
  row: { paddingHorizontal: 10, paddingTop: 8 },
});

export const ManageMembersScreen = connectScreen(manageMembers, ManageMembers);
