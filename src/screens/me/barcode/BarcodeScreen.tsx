import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { SITE_NAME } from '@/core/AppValues';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openMySchools } from '@/core/navigation/openMySchools';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { ScreenProps } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button, Content } from '@/ui/kit';
import { Barcode } from '../Barcode';
import { CodeCard } from '../CodeCard';
import { barcode } from './actions';

type BarcodeState = typeof barcode.initialState;
const { app } = Routes;
const findSchool = () => NavigationService.navigateToPage(app.discover.searchNetwork);

/** The member's barcode at one of their schools. When the member opens another school, its barcode is shown. */
class BarcodeCard extends AuthorizedScreen<typeof barcode> {
  readonly routeName = app.me.barcode;

  componentDidUpdate(before: ScreenProps<typeof barcode>) {
    super.componentDidUpdate(before);
    const { selectNetworkItem, viewModel } = this.props.localState;
    if (selectNetworkItem.id !== before.localState.selectNetworkItem.id && !viewModel) this.load();
  }

  load = () => {
    const { id } = this.props.localState.selectNetworkItem;
    this.dispatch(barcode.actions.loadScreenViewAsync(id, ENTITY_TYPE.ACCOUNT));
  };

  private renderCard({ barcodeVm }: NonNullable<BarcodeState['viewModel']>) {
    return (
      <Content grayBg contentContainerStyle={{ paddingHorizontal: 30, paddingBottom: 20 }}>
        <CodeCard
          picture={barcodeVm.picture}
          name={barcodeVm.name}
          note={barcodeVm.birthDay}
          hint={t('screens.me.barcode.ScanBarcodeToCheckIn', { siteName: SITE_NAME })}
        >
          <Barcode text={barcodeVm.barcode ?? ''} />
        </CodeCard>
      </Content>
    );
  }

  render() {
    const { viewModel, selectNetworkItem } = this.props.localState;
    const hasSchool = viewModel?.isJoinAnySchool;
    return (
      <ScreenFrame
        title={selectNetworkItem.name ?? viewModel?.schoolName}
        onBack={this.goBack}
        right={
          <HeaderButton
            icon="swap-horizontal"
            label={t('screens.network.myNetworks.myNetworks')}
            onPress={openMySchools}
          />
        }
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={hasSchool && <AdsUnit />}
      >
        {hasSchool && this.renderCard(viewModel)}
        {viewModel && !hasSchool && (
          <EmptyState picture="teams" text={t('screens.member.teams.noNetwork')}>
            <Button small full warning style={{ flex: 1 }} onPress={findSchool}>
              {t('screens.member.teams.findNetwork')}
            </Button>
          </EmptyState>
        )}
      </ScreenFrame>
    );
  }
}

export const BarcodeScreen = connectScreen(barcode, BarcodeCard);
