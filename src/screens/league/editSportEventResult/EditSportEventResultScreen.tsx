import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { ActionHandler } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import type { ExecutedAction } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Content, Footer, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { ListHeader } from '../../schoolHome/ListHeader';
import { MatchLine } from '../sportEvent/MatchLine';
import { OpenGame } from '../sportEvent/OpenGame';
import { ResultCard } from '../sportEvent/ResultCard';
import type { EventTeam } from '../sportEvent/records';
import { changeScreenState, changeTeamResult, editResult } from './actions';
import type { ResultVm } from './service';

const { actions, types } = editResult;
const TEXTS = 'screens.league.editSportEventResult';
const SHOWN = 3000;

/** Digits alone, without leading zeros. */
const isNormalInteger = (text: string) => /^(0|[1-9]\d*)$/.test(text);

/** How an event ended: what each team has reached, or who has won the games of its contest. */
class EditSportEventResult extends AuthorizedScreen<typeof editResult.initialState> {
  readonly routeName = Routes.app.league.editSportEventResult;

  actionHandlers: Record<string, ActionHandler> = {
    [types.saveSportEventResult]: {
      done: () => {
        ToastHelper.success({ text: t(`${TEXTS}.saveSuccess`), position: 'center', duration: SHOWN });
        this.goBackAfter(SHOWN);
      },
      error: ({ error }: ExecutedAction) => this.displayError(error),
    },
  };

  componentDidMount() {
    super.componentDidMount();
    if (this.isAdmitted()) this.load();
  }

  private load = () => {
    const { leagueId, sportEventId } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(leagueId, ENTITY_TYPE.LEAGUE, sportEventId));
  };

  private pick = (key: string, value: string) => {
    const { pickemWinnerDic } = this.props.visit.state.screenState;
    this.dispatch(changeScreenState({ pickemWinnerDic: { ...pickemWinnerDic, [key]: value } }));
  };

  private save = () => {
    const { leagueId, sportEventId } = this.navParams;
    const { viewModel, screenState } = this.props.visit.state;
    const { eventTeamList, staggeredStartTimes, isPickEmSport } = viewModel!;
    const { pickemWinnerDic: pickEmGameWinner } = screenState;
    const { homescorekey, awayscorekey } = pickEmGameWinner;
    if (isPickEmSport && ![homescorekey, awayscorekey].every(score => !score || isNormalInteger(score))) {
      ToastHelper.danger(t(`${TEXTS}.PleaseInputNumber`));
      return;
    }
    const result = { leagueId, sportEventId, eventTeamList, staggeredStartTimes };
    this.dispatch(actions.saveSportEventResultAsync(isPickEmSport ? { ...result, pickEmGameWinner } : result));
  };

  private renderTeams = (teams?: EventTeam[] | null) =>
    teams?.map(team => (
      <ResultCard
        key={team.teamId}
        team={team}
        resultType={this.props.localState.viewModel?.resultType}
        texts={TEXTS}
        none={{ position: 0 }}
        onChange={fields => this.dispatch(changeTeamResult(team.teamId, fields))}
      />
    ));

  private renderGames = ({ pickEmGameGroups }: ResultVm) => (
    <>
      <Text style={styles.note}>{t(`${TEXTS}.NoteEdit`)}</Text>
      {pickEmGameGroups?.map(({ gameDate, gameTime, gameList }) => (
        <Fragment key={`${gameDate} ${gameTime}`}>
          <ListHeader text={`${gameDate} @ ${gameTime}`} />
          {gameList.map(game => (
            <View key={game.id} style={styles.game}>
              <MatchLine game={game} />
              <OpenGame
                game={game}
                picks={this.props.localState.screenState.pickemWinnerDic}
                onPick={this.pick}
                texts={TEXTS}
              />
            </View>
          ))}
        </Fragment>
      ))}
    </>
  );

  private renderResults(vm: ResultVm) {
    if (vm.isPickEmSport) return this.renderGames(vm);
    if (vm.eventTeamList?.length) return this.renderTeams(vm.eventTeamList);
    return vm.staggeredStartTimes?.map(({ id, startTime, staggeredTimeTeamList }) => (
      <Fragment key={id}>
        <ListHeader text={`${t(`${TEXTS}.staggerTime`)}: ${startTime.date}, ${startTime.time}`} />
        {this.renderTeams(staggeredTimeTeamList)}
      </Fragment>
    ));
  }

  render() {
    const { viewModel: vm } = this.props.localState;
    const hasResults = !!vm && (vm.isPickEmSport || !!vm.eventTeamList?.length || !!vm.staggeredStartTimes?.length);
    return (
      <ScreenFrame
        title={hasResults ? vm.eventSubject : t(`${TEXTS}.sportEvent`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={
          hasResults && (
            <>
              <Footer withPadding>
                <LoadingButton
                  full
                  primary
                  isLoading={this.progress('saveSportEventResult')?.isExecuting}
                  onPress={this.save}
                  style={{ flex: 1 }}
                >
                  {t(`${TEXTS}.save`)}
                </LoadingButton>
              </Footer>
              <AdsUnit />
            </>
          )
        }
      >
        {vm && !hasResults && <EmptyState picture="teams" text={t(`${TEXTS}.noTeam`)} />}
        {hasResults && <Content keyboardShouldPersistTaps="handled">{this.renderResults(vm)}</Content>}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  note: { padding: 12, lineHeight: 19, color: AppColors.brand.warning },
  game: { gap: 8, marginBottom: 6, padding: 12, backgroundColor: '#fff' },
});

export const EditSportEventResultScreen = connectScreen(editResult, EditSportEventResult);
