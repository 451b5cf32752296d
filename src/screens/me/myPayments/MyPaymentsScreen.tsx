import { StyleSheet, View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Text, ThemeVariables } from '@/ui/kit';
import { myPayments, type PaymentHistoryItem } from './actions';

const TEXTS = 'screens.me.myPayments';

/** The member's payments so far. */
class MyPayments extends AuthorizedScreen<typeof myPayments> {
  readonly routeName = Routes.app.me.myPayments;
  actionHandlers = createHandlers(myPayments, {
    refreshScreen: { error: this.showError },
  });

  load = () => this.dispatch(myPayments.actions.loadScreenViewAsync('', ENTITY_TYPE.ACCOUNT));
  private refresh = () => this.dispatch(myPayments.actions.refreshScreenAsync('', ENTITY_TYPE.ACCOUNT));

  render() {
    const { viewModel } = this.props.localState;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.myPayments`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
      >
        {viewModel && (
          <PagedList
            data={viewModel.memberPaymentHistoryList ?? []}
            renderItem={({ item }) => <PaymentRow payment={item} />}
            ListEmptyComponent={<EmptyState picture="payments" text={t(`${TEXTS}.noPayments`)} />}
            refreshing={this.progress('refreshScreen')?.isExecuting}
            onRefresh={this.refresh}
          />
        )}
      </ScreenFrame>
    );
  }
}

/** The short name in brackets, if there is one. */
const shortName = (name: string | null) => name?.match(/\((.[^)]*)\)/)?.[1] ?? name;

const PaymentRow = ({ payment }: { payment: PaymentHistoryItem }) => (
  <View style={styles.row}>
    <View style={{ flexDirection: 'row', gap: 10 }}>
      <Text strong style={{ flex: 1, fontSize: 16 }}>
        {[shortName(payment.targetName), payment.status && `(${payment.status})`].filter(Boolean).join(' ')}
      </Text>
      <Text strong style={{ fontSize: 16 }}>
        {payment.amount}
      </Text>
    </View>
    <Text note>{[payment.type, payment.purpose].filter(Boolean).join(' - ')}</Text>
    {payment.receiptNo && <Text note>{`${t(`${TEXTS}.receiptNo`)} - ${payment.receiptNo}`}</Text>}
    <Text note>{[payment.date, payment.time].filter(Boolean).join(' ')}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: {
    padding: 14,
    gap: 5,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderColor: ThemeVariables.listBorderColor,
  },
});

export const MyPaymentsScreen = connectScreen(myPayments, MyPayments);
