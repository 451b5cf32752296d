import { StyleSheet, View } from 'react-native';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionValues } from '@/core/session/SessionValues';
import { type ActionHandler, createHandlers } from '@/core/store/slice';
import { type TextKey, t } from '@/i18n';
import { actionTime, CHANGE_PERIOD, isRunning, periodLength, playedSeconds, RESTART } from '@/offline/edits/clock';
import { isForfeited } from '@/offline/edits/finalScore';
import { gameEntity } from '@/offline/gameKeys';
import {
  type GameEditScoreVm,
  type GameMember,
  GamePlayingState,
  type GameStatItem,
  hasScore,
  mayEdit,
  optionOf,
  periodsOf,
  type Side,
} from '@/offline/gameRecord';
import { refreshGame } from '@/offline/gameServices';
import { randomId } from '@/platform/randomId';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { BannerPicture } from '@/ui/components/media/BannerPicture';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Footer } from '@/ui/kit';
import { multiTouchProps } from '@/ui/kit/multiTouchProps';
import { AppStyles } from '@/ui/styles';
import { GameEditor } from '../GameEditor';
import { currentPeriodIndex } from '../periods';
import { RefusedEdit } from '../RefusedEdit';
import { ScoreLine } from '../ScoreLine';
import { liveScoreSheet } from './actions';
import { ClockBar } from './ClockBar';
import { CountPanel } from './CountPanel';
import { buttonWithoutClock, clockButtons, type GameButton, type Step } from './gameButtons';
import { PeriodTimeDialog } from './PeriodTimeDialog';
import { RosterOrder } from './RosterOrder';
import { changedStat, periodActivity } from './requests';
import { type Target, TeamColumn } from './TeamColumn';

const { actions } = liveScoreSheet;
const TEXTS = 'screens.game.liveScoreSheet';
/** The `editType` of members who may count for both teams, not only for their own. */
const BOTH_TEAMS = 1;
const LEAVE_DELAY = 300;
const RECEPTION_DELAY = 3000;

interface State {
  target?: Target;
  isAdding: boolean;
  /** The period that the user has chosen. Undefined means the game's current period. */
  periodIndex?: number;
  dialog?: 'rosterOrder' | 'periodTime';
}

/** The page on which a running game is scored, with or without a connection. */
class LiveScoreSheet extends GameEditor<typeof liveScoreSheet, object, State> {
  readonly routeName = Routes.app.liveScoreSheet;
  state: State = { isAdding: true };

  private resultHandlers = (done?: ActionHandler['done']): ActionHandler => ({ done, error: this.showError });
  actionHandlers = createHandlers(liveScoreSheet, {
    saveTeamStats: this.resultHandlers(),
    savePlayerStats: this.resultHandlers(),
    updateIsPlaying: this.resultHandlers(({ vo }) => {
      const { target } = this.state;
      if (!vo.isPlaying && target?.teamMemberId === vo.teamMemberId) this.setState({ target: undefined });
    }),
    moveUpRosterOrder: this.resultHandlers(),
    updatePeriodSetting: this.resultHandlers(() => this.setState({ dialog: undefined })),
    changePlayingState: this.resultHandlers(({ vo }) => {
      if (vo.goNextPeriod) this.choosePeriod(this.periodIndex + 1);
      if (vo.actions === GamePlayingState.ENDED) this.calculateResult();
    }),
    calcGameResult: this.resultHandlers(() => this.goBackAfter(LEAVE_DELAY)),
    // A change of the period takes three edits. Each one is sent when the one before has succeeded.
    logLiveActivity: this.resultHandlers(({ vo }) => {
      if (vo.action !== CHANGE_PERIOD) return;
      const currentPeriodId = this.period?.periodId ?? 0;
      this.dispatch(actions.updateGameScoreWhenPeriodChangeAsync({ ...this.requestFields, currentPeriodId }));
    }),
    updateGameScoreWhenPeriodChange: this.resultHandlers(() =>
      this.dispatch(
        actions.changePeriodAsync({
          ...this.requestFields,
          currentPeriodId: this.period?.periodId ?? 0,
          periodTimeLength: periodLength(this.game, this.period) ?? 0,
          doActionTime: actionTime(),
          fromOffline: true,
        }),
      ),
    ),
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    const { entityId, entityType } = gameEntity(this.gameRef.gameId, this.gameRef.gameType);
    this.dispatch(actions.loadScreenViewAsync(String(entityId), entityType));
  }

  componentDidUpdate(before: this['props']) {
    super.componentDidUpdate(before);
    const [gameBefore, game] = [before, this.props].map(({ localState }) => localState.viewModel);
    // Follow the game to its new period, no matter which device has started it.
    if (gameBefore && gameBefore.currentPeriodId !== game?.currentPeriodId) this.setState({ periodIndex: undefined });
  }

  load = () => {
    const { networkId, gameId, gameType } = this.navParams;
    this.dispatch(actions.getViewModelAsync(networkId, gameId, gameType));
  };

  private get game(): GameEditScoreVm {
    return this.props.pageStore.state.viewModel!;
  }
  private get periodIndex(): number {
    return this.state.periodIndex ?? currentPeriodIndex(this.game);
  }
  private get period() {
    return periodsOf(this.game)[this.periodIndex];
  }
  private get result() {
    return optionOf(this.game.gameResultOptions, this.game.gameResult)?.value;
  }
  private get isTimeOver(): boolean {
    const length = periodLength(this.game, this.period);
    return length !== undefined && playedSeconds(this.game) >= length;
  }
  private get isLastPeriod(): boolean {
    return this.periodIndex >= periodsOf(this.game).length - 1;
  }
  /** Part of every request. Because of the ID, a repeated call counts only once. */
  private get requestFields() {
    return { ...this.gameRef, actionGuid: randomId() };
  }

  /**
   * The server works out the result from the scores only, so a forfeit would become a 0:0 tie. But if a forfeited game
   * was restarted and really played, it has lost its result, and somebody has scored.
   */
  private calculateResult = () => {
    const { game } = this;
    const isPlayed = !Number(game.gameResult) && [game, ...periodsOf(game)].some(hasScore);
    if (isForfeited(game) && !isPlayed) this.goBackAfter(LEAVE_DELAY);
    else this.dispatch(actions.calcGameResultAsync(this.requestFields));
  };

  private choosePeriod = (index: number) => {
    const before = this.periodIndex;
    if (!periodsOf(this.game)[index]) return;
    this.setState({ periodIndex: index }, () => {
      // Other users only choose the period that they see and count for. The game doesn't change.
      if (!this.game.isSportAdmin) return;
      this.dispatch(
        actions.logLiveActivityAsync({ ...this.requestFields, ...periodActivity(this.game, index, before) }),
      );
    });
  };

  private changeState = (state: number, goNextPeriod = false, isByClock = false) =>
    void this.dispatch(
      actions.changePlayingStateAsync(this.navParams.networkId, {
        ...this.requestFields,
        actions: state,
        fromOffline: true,
        doActionTime: actionTime(),
        goNextPeriod,
        currentPeriodId: this.period?.periodId ?? 0,
        ...(isByClock && { isByClock }),
      }),
    );

  private runStep = (step: Step) => {
    const { game } = this;
    const state = game.currentGameActions ?? GamePlayingState.NOT_STARTED;
    // Another phone has started or stopped the clock first.
    if ((step === 'start' && isRunning(state)) || (step === 'pause' && !isRunning(state))) return;
    switch (step) {
      case 'start':
        return this.isTimeOver ? this.askToEndPeriod() : this.changeState(state);
      case 'pause':
        return this.changeState(state);
      case 'pauseAndNextPeriod':
        return this.changeState(state, true);
      case 'nextPeriod':
        return this.choosePeriod(this.periodIndex + 1);
      case 'end':
        return this.changeState(GamePlayingState.ENDED);
      case 'restart':
        return this.changeState(RESTART);
      case 'result':
        return this.calculateResult();
    }
  };

  private textOf = (key: TextKey) => t(key, { periodName: this.game.gamePeriods?.periodName ?? '' });
  private confirmStep = (text: string, yes: string, step: Step) => {
    const { periodIndex, result, isTimeOver } = this;
    // While the question is open, another phone may start the next period, decide the game or pause the clock. The
    // answer then no longer applies.
    const isStillValid = () =>
      this.periodIndex === periodIndex && this.result === result && (this.isTimeOver || !isTimeOver);
    showAlert('', text, [
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
      { text: yes, onPress: () => isStillValid() && this.runStep(step) },
    ]);
  };

  private pressButton = ({ step, confirm }: GameButton) => {
    if (!step) return;
    if (confirm) this.confirmStep(this.textOf(`${TEXTS}.${confirm}`), t(`${TEXTS}.yes`), step);
    else this.runStep(step);
  };

  private askToEndPeriod = () =>
    this.isLastPeriod
      ? this.confirmStep(this.textOf(`${TEXTS}.lastPeriodTimeLengthReached`), t(`${TEXTS}.endGame`), 'end')
      : this.confirmStep(
          this.textOf(`${TEXTS}.periodTimeLengthReached`),
          this.textOf(`${TEXTS}.nextPeriod`),
          'nextPeriod',
        );

  /**
   * Called when the period's time is over on this device. Another phone may have paused the clock or started the next
   * period, so this loads the game before it stops the clock for everybody.
   */
  private handleTimeOver = async () => {
    if (!this.game.isSportAdmin) return;
    if (!(await refreshGame(this.gameRef)) && SessionValues.get('isConnected') !== false) {
      // A phone that has just woken up has no connection for a moment.
      await new Promise(resolve => setTimeout(resolve, RECEPTION_DELAY));
      await refreshGame(this.gameRef);
    }
    const game = this.props.pageStore.state.viewModel;
    if (!game || game.currentGameActions === GamePlayingState.ENDED || !this.isTimeOver) return;
    if (isRunning(game.currentGameActions)) this.changeState(game.currentGameActions!, false, true);
    this.askToEndPeriod();
  };

  private setPlaying = (member: GameMember, isPlaying: boolean) => {
    const { teamId, teamMemberId } = member;
    const request = {
      ...this.requestFields,
      teamId,
      fromOffline: true,
      doActionTime: actionTime(),
      teamMemberId,
      isPlaying,
    };
    this.dispatch(actions.updateIsPlayingAsync(request));
  };

  private chooseTeam: Record<Side, () => void> = {
    1: () => this.setState({ target: { side: 1 } }),
    2: () => this.setState({ target: { side: 2 } }),
  };
  private chooseMember = (member: GameMember) => {
    const side = member.teamId === this.game.team2Id ? 2 : 1;
    this.setState({ target: { side, teamMemberId: member.teamMemberId } });
    const { enableMemberPlayedTime, isSportAdmin } = this.game;
    if (enableMemberPlayedTime && isSportAdmin && !member.isMemberPlaying) this.setPlaying(member, true);
  };

  private count = (stat: GameStatItem, member?: GameMember) => {
    const { networkId } = this.navParams;
    const step = {
      ...this.requestFields,
      schoolId: networkId,
      teamId: member?.teamId ?? this.game[`team${this.state.target!.side}Id`],
      stats: [changedStat(stat, this.state.isAdding ? 1 : -1)] as [ReturnType<typeof changedStat>],
      fromLiveScoreSheet: true,
      byDeltaValue: true,
      memberId: member?.memberId ?? '',
      currentPeriodId: this.period?.periodId ?? 0,
      doActionTime: actionTime(),
    };
    this.dispatch(member ? actions.savePlayerStatsAsync(networkId, step) : actions.saveTeamStatsAsync(networkId, step));
  };

  /** If won periods decide the game, each period has its own counts. */
  private teamCountOf = ({ statValue, periodStat }: GameStatItem) =>
    (this.game.isBestOfX && periodStat ? periodStat[this.periodIndex] : statValue) ?? 0;

  private renderColumn(game: GameEditScoreVm, side: Side) {
    const isOwn = game[`isTeam${side}Member`];
    const mayCount = mayEdit(game) || isOwn || this.navParams.editType === BOTH_TEAMS;
    return (
      <TeamColumn
        game={game}
        side={side}
        target={this.state.target}
        countOf={this.teamCountOf}
        onChooseTeam={game[`team${side}Id`] && mayEdit(game) ? this.chooseTeam[side] : undefined}
        onChooseMember={mayCount ? this.chooseMember : undefined}
      />
    );
  }

  private renderSheet(game: GameEditScoreVm) {
    const { dialog, target } = this.state;
    const [left, right] = clockButtons(game.currentGameActions, this.isLastPeriod);
    const length = periodLength(game, this.period);
    return (
      <View {...multiTouchProps} style={{ flex: 1 }}>
        <ClockBar
          game={game}
          buttons={game.enableMemberPlayedTime ? [left, right] : undefined}
          periodIndex={this.periodIndex}
          length={length}
          onPress={this.pressButton}
          onChoosePeriod={this.choosePeriod}
          onOpenTime={() => this.setState({ dialog: 'periodTime' })}
          onOver={this.handleTimeOver}
        />
        <View style={styles.columns}>
          {this.renderColumn(game, 1)}
          <CountPanel
            game={game}
            target={target}
            isAdding={this.state.isAdding}
            countOf={this.teamCountOf}
            onToggleAdding={() => this.setState({ isAdding: !this.state.isAdding })}
            onCount={this.count}
            onTakeOffCourt={member => this.setPlaying(member, false)}
            onOpenOrder={() => this.setState({ dialog: 'rosterOrder' })}
          />
          {this.renderColumn(game, 2)}
        </View>
        {dialog === 'periodTime' && (
          <PeriodTimeDialog
            length={length ?? 0}
            isBusy={this.progress('updatePeriodSetting')?.isExecuting}
            onClose={() => this.setState({ dialog: undefined })}
            onChange={periodTimeLength =>
              this.dispatch(
                actions.updatePeriodSettingAsync({
                  ...this.requestFields,
                  doActionTime: actionTime(),
                  currentPeriodId: this.period?.periodId ?? 0,
                  periodTimeLength,
                  fromOffline: true,
                }),
              )
            }
          />
        )}
        {dialog === 'rosterOrder' && target && (
          <RosterOrder
            game={game}
            side={target.side}
            onMoveUp={({ teamId, teamMemberId, attendOrder: currentOrder = 0 }) =>
              this.dispatch(
                actions.moveUpRosterOrderAsync({ ...this.requestFields, teamId, currentOrder, teamMemberId }),
              )
            }
            onTogglePlaying={member => this.setPlaying(member, !member.isMemberPlaying)}
            onClose={() => this.setState({ dialog: undefined })}
          />
        )}
      </View>
    );
  }

  private renderFooter(game: GameEditScoreVm) {
    const hasPeriods = periodsOf(game).length > 0;
    const button = game.enableMemberPlayedTime
      ? clockButtons(game.currentGameActions, this.isLastPeriod)[2]
      : buttonWithoutClock(hasPeriods, this.isLastPeriod);
    return (
      <Footer withPadding>
        <LoadingButton
          full
          primary
          disabled={!game.isSportAdmin}
          isLoading={this.progress('changePlayingState')?.isExecuting}
          onPress={() => this.pressButton(button)}
          style={{ flex: 1 }}
        >
          {this.textOf(`${TEXTS}.${button.text}`)}
        </LoadingButton>
      </Footer>
    );
  }

  private renderTitle(game: GameEditScoreVm) {
    return <ScoreLine game={{ ...game, gameResult: this.result }} period={game.isBestOfX ? this.period : undefined} />;
  }

  render() {
    const game = this.props.localState.viewModel;
    return (
      <ScreenFrame
        title={game && this.renderTitle(game)}
        backdrop={
          <>
            <BannerPicture />
            <View style={AppStyles.overlay} />
          </>
        }
        onBack={this.goBack}
        loading={this.progress('getViewModel')}
        onRetry={this.load}
        footer={
          game && (
            <View {...multiTouchProps}>
              <RefusedEdit game={game} />
              {this.renderFooter(game)}
            </View>
          )
        }
      >
        {game && this.renderSheet(game)}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: 'row', gap: 5, padding: 5 },
});

export const LiveScoreSheetScreen = connectScreen(liveScoreSheet, LiveScoreSheet);
