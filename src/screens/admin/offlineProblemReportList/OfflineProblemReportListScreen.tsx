import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { Loaded } from '@/ui/components/frame/Loaded';
import { SearchHeader } from '@/ui/components/frame/SearchHeader';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Container } from '@/ui/kit';
import type { OfflineProblemReport } from '../offlineProblemReport';
import { offlineProblemReportList } from './actions';
import { ReportRow } from './ReportRow';

const { actions } = offlineProblemReportList;
const { admin } = Routes.app;

/** Finds a member's reports about stored calls that could not be sent, by the member's email address. */
class OfflineProblemReportList extends AuthorizedScreen<typeof offlineProblemReportList, object, { email: string }> {
  readonly routeName = admin.offlineProblemReportList;
  state = { email: '' };
  actionHandlers = createHandlers(offlineProblemReportList, {
    deleteReport: { error: this.showError },
  });

  private search = () => this.dispatch(actions.searchReportAsync(this.state.email));
  load = () => {
    const search = this.progress('searchReport');
    if (search) this.dispatch(actions.searchReportAsync(search.email));
  };

  private askToDelete = ({ id, memberEmail }: OfflineProblemReport) =>
    showAlert('', `Delete the report of ${memberEmail}?`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => this.dispatch(actions.deleteReportAsync(id)) },
    ]);

  private open = (report: OfflineProblemReport) =>
    showAlert('Redirect?', 'After Redirect you Can not go back since you will be a normal user to replay ajax then', [
      { text: 'Cancel', style: 'cancel' },
      {
        text: 'Redirect',
        onPress: () =>
          NavigationService.navigateByAction(NavigationAction.RESET, admin.offlineProblemReportDetail, {
            vm: report,
          }),
      },
    ]);

  render() {
    const search = this.progress('searchReport');
    const isDeleting = this.progress('deleteReport')?.isExecuting;
    return (
      <Container grayBg>
        <SearchHeader
          text={this.state.email}
          onText={email => this.setState({ email })}
          onSubmit={this.search}
          onCancel={this.goBack}
          placeholder="Search By Email"
          cancelText="Cancel"
          autoFocus
        />
        <Loaded progress={search} onRetry={this.search}>
          {search?.isDone && (
            <PagedList
              data={this.props.localState.viewModel ?? []}
              extraData={isDeleting}
              ListEmptyComponent={<EmptyState />}
              keyExtractor={({ id }) => `${id}`}
              renderItem={({ item }) => (
                <ReportRow
                  report={item}
                  isDeleting={isDeleting}
                  onOpen={() => this.open(item)}
                  onDelete={() => this.askToDelete(item)}
                />
              )}
            />
          )}
        </Loaded>
      </Container>
    );
  }
}

export const OfflineProblemReportListScreen = connectScreen(offlineProblemReportList, OfflineProblemReportList);
