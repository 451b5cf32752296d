import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { t } from '@/i18n';
import { Loaded } from '@/ui/components/frame/Loaded';
import { SearchHeader } from '@/ui/components/frame/SearchHeader';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Container } from '@/ui/kit';
import { AdminService, type SiteManagerMemberItem } from '../service';

const { admin } = Routes.app;

const manageMembers = defineSlice(
  'admin.ManageMembers',
  emptySlice(),
  { searchMember: query(AdminService.getMembers) },
  {},
  { prefix: 'screens.admin.manageMembers' },
);

/** Finds members of all schools by their email address. */
class ManageMembers extends AuthorizedScreen<typeof manageMembers, object, { text: string }> {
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
        <SearchHeader
          text={this.state.text}
          onText={text => this.setState({ text })}
          onSubmit={this.search}
          onCancel={this.goBack}
          placeholder={t('screens.admin.manageMembers.enterEmail')}
          cancelText={t('screens.admin.manageMembers.cancel')}
        />
        <Loaded progress={search} onRetry={this.search}>
          {search?.isDone && (
            <PagedList
              data={(search.data as SiteManagerMemberItem[] | null) ?? []}
              ListEmptyComponent={<EmptyState />}
              keyExtractor={({ memberId }) => memberId}
              renderItem={this.renderMember}
            />
          )}
        </Loaded>
      </Container>
    );
  }
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 10, paddingTop: 8 },
});

export const ManageMembersScreen = connectScreen(manageMembers, ManageMembers);
