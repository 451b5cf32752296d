import { AdsUnit } from '@/ads/AdsUnit';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { type TextKey, t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Card, Content, Footer } from '@/ui/kit';
import { type MoveTeamChoices, moveTeam, type Option, updateSelectedEntityDetailObj } from './actions';

const { app } = Routes;
const { actions } = moveTeam;
const TEXTS = 'screens.team.moveTeam';

/** The captain moves the team to another division, or to a league's waitlist. */
class MoveTeam extends AuthorizedScreen<typeof moveTeam> {
  readonly routeName = app.team.moveTeam;

  actionHandlers = createHandlers(moveTeam, {
    getLeagueList: { error: this.showError },
    getDivisionList: { error: this.showError },
    changeDivision: {
      done: (_record, { selectLeagueId }) =>
        NavigationService.replacePage(this.props.route?.key, app.league.self, { id: selectLeagueId }),
      error: this.showError,
    },
  });

  load = () => {
    const { entityId, entityType } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(entityId, entityType));
  };

  private change = (field: keyof MoveTeamChoices, value: string | null) => {
    const { pageStore } = this.props;
    const { leagueList, divisionList } = pageStore.state;
    const next = { selectSportId: leagueList, selectLeagueId: divisionList, selectDivisionId: null }[field];
    // If the next list is still empty, its load may have failed. In this case the same choice loads it again.
    if ((value ?? '') === pageStore.state[field] && next?.length !== 0) return;
    this.dispatch(updateSelectedEntityDetailObj(field, value ?? ''));
    if (!value) return;
    if (field === 'selectSportId') {
      this.dispatch(actions.getLeagueListAsync(pageStore.state.viewModel!.initFromNetworkId, value));
    } else if (field === 'selectLeagueId') this.dispatch(actions.getDivisionListAsync(value));
  };

  private move = () => {
    const { selectDivisionId } = this.props.pageStore.state;
    if (selectDivisionId) this.dispatch(actions.changeDivisionAsync(this.navParams.entityId, selectDivisionId));
    else {
      const text = t(`${TEXTS}.pleaseChooseAValidDivision`);
      ToastHelper.danger({ text, position: 'center', duration: 3000 });
    }
  };

  private renderPicker(field: keyof MoveTeamChoices, list: Option[], prompt: TextKey) {
    return (
      <Card HpaddingSml>
        <PickerRow
          value={this.props.localState[field] || null}
          prompt={t(prompt)}
          options={list.map(({ id, name }) => ({ label: name, value: id }))}
          onChange={value => this.change(field, value)}
        />
      </Card>
    );
  }

  render() {
    const { viewModel, leagueList, divisionList } = this.props.localState;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.moveTeam`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={
          <>
            <AdsUnit />
            {viewModel && (
              <Footer withPadding>
                <Body>
                  <LoadingButton
                    full
                    primary
                    isLoading={this.progress('changeDivision')?.isExecuting}
                    onPress={this.move}
                  >
                    {t(`${TEXTS}.moveToDivision`)}
                  </LoadingButton>
                </Body>
              </Footer>
            )}
          </>
        }
      >
        {viewModel && (
          <Content grayBg contentContainerStyle={{ padding: 10 }}>
            {this.renderPicker('selectSportId', viewModel.sportList ?? [], `${TEXTS}.selectSport`)}
            {this.renderPicker('selectLeagueId', leagueList, `${TEXTS}.selectLeague`)}
            {this.renderPicker('selectDivisionId', divisionList, `${TEXTS}.selectDivision`)}
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

export const MoveTeamScreen = connectScreen(moveTeam, MoveTeam);
