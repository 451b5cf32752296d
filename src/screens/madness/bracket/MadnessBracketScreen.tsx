import { View } from 'react-native';
import { FloatingVideo } from '@/ads/video/FloatingVideo';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { type ActionHandler, createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Text } from '@/ui/kit';
import { BracketPages } from '../../shared/bracket/BracketPages';
import { changeModalState, changeScreenState, madnessBracket, NO_NAME, NO_PICK } from './actions';
import { Deadline } from './Deadline';
import { NameDialog } from './NameDialog';
import { PickBox } from './PickBox';
import { PickDialog } from './PickDialog';
import { championOf, isScore, type Place, winnerByScore } from './picks';
import { isPredicting, type MadnessBracket, type PickedGame } from './records';

const { actions } = madnessBracket;
const TEXTS = 'screens.madness.bracket';
const HEIGHT = { open: 116, closed: 131 };
const BACK_DELAY = 2000;

const textOf = (value?: number | string | null) => String(value ?? '');

/** A member's bracket: the games of the playoff, with the member's picks. */
class MadnessBracketPage extends AuthorizedScreen<typeof madnessBracket> {
  readonly routeName = Routes.app.madness.bracket;

  private saveHandlers: ActionHandler = {
    done: () => ToastHelper.success({ text: t(`${TEXTS}.PredictSuccess`), position: 'center', duration: 2000 }),
    error: this.showError,
  };
  actionHandlers = createHandlers(madnessBracket, {
    advanceTeam: this.saveHandlers,
    setFinalScore: this.saveHandlers,
    updateBracketName: {
      done: () => ToastHelper.success({ text: t(`${TEXTS}.UpdateBracketNameSuccess`), position: 'center' }),
      error: this.showError,
    },
    deleteMemberBracket: {
      done: () => {
        ToastHelper.warning({ text: t(`${TEXTS}.DeleteBracketNameSuccess`), position: 'center', duration: BACK_DELAY });
        this.goBackAfter(BACK_DELAY);
      },
      error: this.showError,
    },
  });

  private get challenge() {
    const { networkId, networkMadnessId: networkMadnessBracketId } = this.navParams;
    return { networkId, networkMadnessBracketId };
  }

  load = () => {
    const { networkId, memberId } = this.navParams;
    const entity = { entityType: ENTITY_TYPE.NETWORKMADNESS, entityId: networkId };
    this.dispatch(actions.loadScreenViewAsync({ ...this.challenge, memberId, ...entity }));
  };

  private change = (fields: Parameters<typeof changeScreenState>[0]) => void this.dispatch(changeScreenState(fields));
  private changeName = (fields: Parameters<typeof changeModalState>[0]) => void this.dispatch(changeModalState(fields));

  /** If a pick for this game is being saved, the dialog shows that pick already. */
  private openPick = (game: PickedGame) => {
    const sent = [this.progress('advanceTeam'), this.progress('setFinalScore')].find(
      save => save?.isExecuting && save.vo.gameId === game.id,
    )?.vo;
    this.change({
      ...NO_PICK,
      show: true,
      currentGame: game,
      selectTeamId: (sent ? sent.winningTeamId : game.memberPredictWinnerId) || null,
      team1Score: textOf(sent?.homeScore ?? game.memberPredictTeam1Result),
      team2Score: textOf(sent?.awayScore ?? game.memberPredictTeam2Result),
    });
  };

  /** Changes a score of the final. As soon as both are valid, they decide the chosen winner. */
  private changeScore = (place: Place, text: string) => {
    const { viewModel, screenState } = this.props.pageStore.state;
    const form = { ...screenState, [`team${place}Score`]: text, [`isTeam${place}ScoreValid`]: isScore(text) };
    const { currentGame, team1Score, team2Score } = form;
    if (viewModel && currentGame && isScore(team1Score) && isScore(team2Score)) {
      form.selectTeamId = winnerByScore(viewModel, currentGame, team1Score, team2Score);
    }
    this.change(form);
  };

  private savePick = () => {
    const { viewModel, screenState } = this.props.pageStore.state;
    const { currentGame, selectTeamId, team1Score, team2Score } = screenState;
    if (!viewModel || !currentGame) return;
    const pick = { ...this.challenge, gameId: currentGame.id, winningTeamId: selectTeamId };
    if (!currentGame.isLastMatchup) this.dispatch(actions.advanceTeamAsync(pick));
    else if (!isScore(team1Score)) this.refuseScore(1, 'ValidHomeScore');
    else if (!isScore(team2Score)) this.refuseScore(2, 'ValidAwayScore');
    else {
      // Another pick may have changed the teams of the final since the score was entered.
      const winningTeamId = winnerByScore(viewModel, currentGame, team1Score, team2Score);
      const score = { homeScore: team1Score, awayScore: team2Score };
      this.dispatch(actions.setFinalScoreAsync({ ...pick, ...score, winningTeamId }));
    }
  };

  private refuseScore(place: Place, reason: 'ValidHomeScore' | 'ValidAwayScore') {
    this.change({ [`isTeam${place}ScoreValid`]: false });
    ToastHelper.danger({ text: t(`${TEXTS}.${reason}`), position: 'center' });
  }

  private openName = () => {
    const save = this.progress('updateBracketName');
    const bracketName = save?.isExecuting ? save.vo.newBracketName : this.props.localState.viewModel?.memberBracketName;
    this.changeName({ ...NO_NAME, show: true, bracketName });
  };

  private get shownBracket() {
    return { ...this.challenge, memberId: this.props.pageStore.state.viewModel!.showedMemberId };
  }

  private saveName = () => {
    const { bracketName: newBracketName } = this.props.pageStore.state.changeNameModalObj;
    if (newBracketName) {
      this.dispatch(actions.updateBracketNameAsync({ ...this.shownBracket, newBracketName }));
      return;
    }
    this.changeName({ isValid: false });
    ToastHelper.danger({ text: t(`${TEXTS}.Yourbracketnamecannotempty`), position: 'center' });
  };

  private delete = () =>
    showAlert('', t(`${TEXTS}.YouWillDeleteThisMember`), [
      { text: t(`${TEXTS}.Cancel`), style: 'cancel' },
      {
        text: t(`${TEXTS}.OK`),
        onPress: () => void this.dispatch(actions.deleteMemberBracketAsync(this.shownBracket)),
      },
    ]);

  private renderBracket(vm: MadnessBracket) {
    const isOpen = isPredicting(vm);
    const height = isOpen ? HEIGHT.open : HEIGHT.closed;
    const { name, isOut } = championOf(vm);
    return (
      <BracketPages
        page={TEXTS}
        bracket={vm}
        shown={this.props.localState}
        dispatch={this.dispatch}
        notice={isOpen && <Deadline {...vm} />}
        layout={{ height, gap: 10 }}
        renderGame={(game, isNext) => (
          // Members pick the games of the next round on that round's own page.
          <PickBox
            vm={vm}
            game={game}
            height={height}
            onPress={isOpen && !isNext ? () => this.openPick(game) : undefined}
          />
        )}
        footer={
          <View style={{ marginLeft: 25, gap: 4 }}>
            <Text note style={{ fontStyle: 'italic', textDecorationLine: 'underline' }}>
              {t(`${TEXTS}.Champion`)}
            </Text>
            <Text style={isOut && { textDecorationLine: 'line-through' }}>{name || t(`${TEXTS}.NotSelected`)}</Text>
          </View>
        }
      />
    );
  }

  private renderDialogs(vm: MadnessBracket) {
    const { screenState, changeNameModalObj } = this.props.localState;
    const deletion = this.progress('deleteMemberBracket');
    return (
      <>
        <PickDialog
          vm={vm}
          form={screenState}
          isBusy={this.isRunning('advanceTeam', 'setFinalScore')}
          onChange={this.change}
          onChangeScore={this.changeScore}
          onSave={this.savePick}
          onClose={() => this.change(NO_PICK)}
        />
        <NameDialog
          form={changeNameModalObj}
          isSaving={this.isRunning('updateBracketName')}
          // After the bracket was deleted, the button stays disabled until the page closes.
          isDeleting={deletion?.isExecuting || deletion?.isDone}
          onChange={this.changeName}
          onSave={this.saveName}
          onDelete={this.delete}
          onClose={() => this.changeName(NO_NAME)}
        />
      </>
    );
  }

  render() {
    const { viewModel: vm } = this.props.localState;
    const mayEdit = vm && (!vm.isViewOthers || vm.isSchoolAdmin);
    return (
      <ScreenFrame
        title={vm?.memberBracketName}
        onBack={this.goBack}
        right={
          mayEdit && <HeaderButton icon="create" label={t(`${TEXTS}.UpdateYourbracketname`)} onPress={this.openName} />
        }
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={
          <>
            {vm && this.renderDialogs(vm)}
            <FloatingVideo />
          </>
        }
      >
        {vm && this.renderBracket(vm)}
      </ScreenFrame>
    );
  }
}

export const MadnessBracketScreen = connectScreen(madnessBracket, MadnessBracketPage);
