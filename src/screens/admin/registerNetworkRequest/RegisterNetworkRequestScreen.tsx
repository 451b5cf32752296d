import { StyleSheet, View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, type ExecutedAction, emptySlice, loading, on, operation } from '@/core/store/slice';
import { shortDate } from '@/core/utils/dates';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Button, Text } from '@/ui/kit';
import { AdminService, type RegisterSchoolRequest } from '../service';

const TEXTS = 'screens.admin.registerNetworkRequest';
const ofSchool = { about: (schoolId: string) => schoolId, args: (schoolId: string) => ({ schoolId }) };

const registerNetworkRequest = defineSlice(
  'admin.RegisterNetworkRequest',
  emptySlice<{ registerSchoolRequestsVm?: { newRegisterSchoolList?: RegisterSchoolRequest[] } }>(),
  {
    loadScreenView: loading(AdminService.getNetworkRequests, {
      args: (entityId, entityType) => ({ entityId, entityType }),
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
    approveNetworkRequests: operation(AdminService.approveNetworkRequests, ofSchool),
    deleteNetworkRequests: operation(AdminService.deleteNetworkRequests, ofSchool),
  },
  {},
  { prefix: 'screens.admin.RegisterNetworkRequest' },
);
const { actions } = registerNetworkRequest;

/** The schools that ask to be set up on the platform. */
class RegisterNetworkRequest extends AuthorizedScreen<typeof registerNetworkRequest> {
  readonly routeName = Routes.app.admin.registerNetworkRequest;

  load = () => this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.ACCOUNT));
  private answered = {
    done: this.load,
    error: ({ error }: ExecutedAction) => showAlert('error!', error?.message ?? '', [{ text: 'OK' }]),
  };
  actionHandlers = on(registerNetworkRequest, {
    approveNetworkRequests: this.answered,
    deleteNetworkRequests: this.answered,
  });

  private renderRequest = ({ item: request }: { item: RegisterSchoolRequest }) => {
    const lines = [
      [t(`${TEXTS}.schoolName`), request.schoolName],
      [t(`${TEXTS}.schoolType`), request.schoolType],
      [t(`${TEXTS}.requestDate`), shortDate(request.createDate)],
      [t(`${TEXTS}.telephone`), request.telephone],
      [t(`${TEXTS}.adminEmail`), request.adminEmail],
      [t(`${TEXTS}.requestMessage`), request.messageText],
    ];
    return (
      <View style={styles.card}>
        {lines.map(([label, value]) => (
          <Text xs key={label}>{`${label} ${value}`}</Text>
        ))}
        <View style={styles.buttons}>
          <Button
            danger
            small
            style={{ flex: 1 }}
            onPress={() => this.dispatch(actions.deleteNetworkRequestsAsync(request.schoolId))}
          >
            {t(`${TEXTS}.delete`)}
          </Button>
          <Button
            primary
            small
            style={{ flex: 1 }}
            onPress={() => this.dispatch(actions.approveNetworkRequestsAsync(request.schoolId))}
          >
            {t(`${TEXTS}.approve`)}
          </Button>
        </View>
      </View>
    );
  };

  render() {
    const load = this.progress('loadScreenView');
    const { viewModel } = this.props.localState;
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
  card: { margin: 10, marginBottom: 0, padding: 12, gap: 4, borderRadius: 8, backgroundColor: '#fff' },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 8 },
});

export const RegisterNetworkRequestScreen = connectScreen(registerNetworkRequest, RegisterNetworkRequest);
