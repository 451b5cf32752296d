import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Text } from '@/ui/kit';
import { EditorPage } from '../../shared/schoolForm/EditorPage';
import { EventTeams } from '../event/EventTeams';
import { MatchLine } from '../event/MatchLine';
import { OpenGame } from '../event/OpenGame';
import { ResultCard } from '../event/ResultCard';
import { isIncompleteTime } from '../event/results';
import type { ResultVm } from '../event/service';
import { hasTeamsOrStarts, teamsOf } from '../event/teams';
import { changeTeamResult, changeWinner, editResult, withEntries } from './actions';

const { actions } = editResult;
const TEXTS = 'screens.league.editSportEventResult';

/** Whether the text is empty, or a whole number without leading zeros. */
const isScoreOrEmpty = (text?: string | null) => !text || /^(0|[1-9]\d*)$/.test(text);

/** Staff enter how an event ended: the result of each team, or the winners of the pick'em games. */
class EditSportEventResult extends AuthorizedScreen<typeof editResult> {
  readonly routeName = Routes.app.league.editSportEventResult;

  actionHandlers = createHandlers(editResult, {
    saveSportEventResult: {
      done: () => {
        ToastHelper.success({ text: t(`${TEXTS}.saveSuccess`), position: 'center' });
        this.goBackAfter();
      },
      error: this.showError,
    },
  });

  load = () => {
    const { leagueId, sportEventId } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(leagueId, ENTITY_TYPE.LEAGUE, sportEventId));
  };

  private pick = (key: string, value: string) => void this.dispatch(changeWinner(key, value));

  private validate = () => {
    const { viewModel, screenState } = this.props.pageStore.state;
    const vm = withEntries(viewModel!, screenState);
    if (vm.isPickEmSport) {
      const { homescorekey, awayscorekey } = vm.pickEmGameGroupsWinnerDic!;
      return isScoreOrEmpty(homescorekey) && isScoreOrEmpty(awayscorekey) ? [] : [t(`${TEXTS}.PleaseInputNumber`)];
    }
    // Only check what was entered here. An incomplete time that others have entered doesn't prevent saving.
    const entered = Object.values(screenState.teamResults);
    return teamsOf(vm)
      .filter(({ teamResult }) => entered.includes(teamResult!) && isIncompleteTime(teamResult, vm.resultType))
      .map(({ teamName }) => `${teamName}: ${t('screens.team.reportEventTeamResult.pleaseInputValidResult')}`);
  };

  getFormValues = () => this.props.pageStore.state.screenState;

  private save = () => {
    const { leagueId, sportEventId } = this.navParams;
    this.submitForm(actions.saveSportEventResultAsync(leagueId, sportEventId, this.props.pageStore.state.screenState));
  };

  private renderTeams = (vm: ResultVm) => (
    <EventTeams
      {...vm}
      startText={t(`${TEXTS}.staggerTime`)}
      renderTeam={(team, startId) => (
        <ResultCard
          key={team.teamId}
          team={team}
          resultType={vm.resultType}
          texts={TEXTS}
          noPosition={0}
          onChange={fields => this.dispatch(changeTeamResult(team.teamId, startId, { ...team.teamResult, ...fields }))}
        />
      )}
    />
  );

  private renderGames = ({ pickEmGameGroups, pickEmGameGroupsWinnerDic }: ResultVm) => (
    <>
      <Text warning style={styles.note}>
        {t(`${TEXTS}.NoteEdit`)}
      </Text>
      {pickEmGameGroups?.map(({ gameDate, gameTime, gameList }) => (
        <Fragment key={`${gameDate} ${gameTime}`}>
          <ListHeader text={`${gameDate} @ ${gameTime}`} />
          {(gameList ?? []).map(game => (
            <View key={game.id} style={styles.game}>
              <MatchLine game={game} />
              <OpenGame
                game={game}
                picks={pickEmGameGroupsWinnerDic!}
                onPick={this.pick}
                scorePrompt={t(`${TEXTS}.inputScore`)}
                texts={TEXTS}
              />
            </View>
          ))}
        </Fragment>
      ))}
    </>
  );

  render() {
    const { viewModel, screenState } = this.props.localState;
    const vm = viewModel && withEntries(viewModel, screenState);
    if (vm && !vm.isPickEmSport && !hasTeamsOrStarts(vm)) {
      return (
        <ScreenFrame title={t(`${TEXTS}.sportEvent`)} onBack={this.goBack}>
          <EmptyState picture="teams" text={t(`${TEXTS}.noTeam`)} />
        </ScreenFrame>
      );
    }
    const saving = this.progress('saveSportEventResult');
    return (
      <EditorPage
        title={vm ? vm.eventSubject : t(`${TEXTS}.sportEvent`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        saveText={t(`${TEXTS}.save`)}
        isSaving={saving?.isExecuting}
        isSaved={saving?.isDone && this.isAllSent()}
        validate={this.validate}
        onSave={this.save}
      >
        {vm && (vm.isPickEmSport ? this.renderGames(vm) : this.renderTeams(vm))}
      </EditorPage>
    );
  }
}

const styles = StyleSheet.create({
  note: { padding: 12, lineHeight: 19 },
  game: { gap: 8, marginBottom: 6, padding: 12, backgroundColor: '#fff' },
});

export const EditSportEventResultScreen = connectScreen(editResult, EditSportEventResult);
