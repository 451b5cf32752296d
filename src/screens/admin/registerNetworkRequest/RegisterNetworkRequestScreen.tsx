import { StyleSheet, View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { messageOf } from '@/core/api/ApiError';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, type ExecutedAction, emptySlice, operation, query } from '@/core/store/slice';
import { shortDate } from '@/core/utils/dates';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { AnswerButtons } from '@/ui/components/lists/AnswerButtons';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Text } from '@/ui/kit';
import { AdminService, type RegisterSchoolRequest, type RegisterSchoolRequestsView } from '../service';

const TEXTS = 'screens.admin.registerNetworkRequest';
const schoolTarget = { target: (schoolId: string) => schoolId };

const registerNetworkRequest = defineSlice(
  'admin.RegisterNetworkRequest',
  emptySlice<RegisterSchoolRequestsView>(),
  {
    loadScreenView: query(AdminService.getNetworkRequests, {
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
    approveNetworkRequests: operation(AdminService.approveNetworkRequests, schoolTarget),
    deleteNetworkRequests: operation(AdminService.deleteNetworkRequests, schoolTarget),
  },
  {},
  { prefix: 'screens.admin.RegisterNetworkRequest' },
);
const { actions } = registerNetworkRequest;

/** The buttons for a request. Each asks for a confirmation, because neither answer can be undone. */
const ANSWERS = [
  { answer: 'delete', question: 'askToDelete', variant: 'danger', operation: 'deleteNetworkRequests' },
  { answer: 'approve', question: 'askToApprove', variant: 'primary', operation: 'approveNetworkRequests' },
] as const;

/** The requests of new schools to join the platform. */
class RegisterNetworkRequest extends AuthorizedScreen<typeof registerNetworkRequest> {
  readonly routeName = Routes.app.admin.registerNetworkRequest;

  load = () => this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.ACCOUNT));
  private answerHandlers = {
    done: this.load,
    error: ({ error }: ExecutedAction) => showAlert('error!', messageOf(error), [{ text: 'OK' }]),
  };
  actionHandlers = createHandlers(registerNetworkRequest, {
    approveNetworkRequests: this.answerHandlers,
    deleteNetworkRequests: this.answerHandlers,
  });

  private renderRequest = ({ item: request }: { item: RegisterSchoolRequest }) => {
    const { schoolId, schoolName } = request;
    const lines = [
      [t(`${TEXTS}.schoolName`), schoolName],
      [t(`${TEXTS}.schoolType`), request.schoolType],
      [t(`${TEXTS}.requestDate`), shortDate(request.createDate)],
      [t(`${TEXTS}.telephone`), request.telephone],
      [t(`${TEXTS}.adminEmail`), request.adminEmail],
      [t(`${TEXTS}.requestMessage`), request.messageText],
    ];
    return (
      <View style={styles.card}>
        <View style={styles.lines}>
          {lines.map(([label, value]) => (
            <Text xs key={label}>{`${label} ${value ?? ''}`}</Text>
          ))}
        </View>
        <AnswerButtons
          answers={ANSWERS.map(({ answer, question, variant, operation }) => ({
            text: t(`${TEXTS}.${answer}`),
            variant,
            isBusy: this.progress(operation, schoolId)?.isExecuting,
            onPress: () =>
              showAlert('', t(`${TEXTS}.${question}`, { schoolName }), [
                { text: t(`${TEXTS}.cancel`), style: 'cancel' },
                { text: t(`${TEXTS}.${answer}`), onPress: () => this.dispatch(actions[`${operation}Async`](schoolId)) },
              ]),
          }))}
        />
      </View>
    );
  };

  render() {
    const load = this.progress('loadScreenView');
    const { viewModel, executedActions } = this.props.localState;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.pendingRequest`)}
        onBack={this.goBack}
        loading={viewModel ? undefined : load}
        onRetry={this.load}
      >
        {viewModel && (
          <PagedList
            data={viewModel.registerSchoolRequestsVm?.newRegisterSchoolList ?? []}
            keyExtractor={({ schoolId }) => schoolId}
            renderItem={this.renderRequest}
            extraData={executedActions}
            refreshing={load?.isExecuting}
            onRefresh={this.load}
            ListEmptyComponent={<EmptyState text={t(`${TEXTS}.noPendingRequest`)} />}
          />
        )}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  card: { margin: 10, marginBottom: 0, borderRadius: 8, backgroundColor: '#fff' },
  lines: { padding: 12, gap: 4 },
});

export const RegisterNetworkRequestScreen = connectScreen(registerNetworkRequest, RegisterNetworkRequest);
