import { AdsUnit } from '@/ads/AdsUnit';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, emptySlice } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { type GameMember, type GameStatItem, STAT } from '@/offline/gameRecord';
import { EditMemberStatsService as service } from '@/offline/gameServices';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Content, Footer, Input, Item, Text } from '@/ui/kit';
import { GameEditor } from '../GameEditor';
import { type GameEditorState, gameEdit, gameLoad, gameUpdateHandlers } from '../gameSlice';
import { RefusedEdit } from '../RefusedEdit';
import { StatsTip } from '../StatsTip';

const TEXTS = 'screens.game.editMemberStats';
const COUNT = /^(\d+(\.\d+)?)?$/;

const editMemberStats = defineSlice(
  TEXTS,
  emptySlice() as GameEditorState,
  {
    loadScreenView: gameLoad(service.loadScreenView, view => view.editGameScoreVm),
    saveMemberStats: gameEdit(service.saveMemberStats),
  },
  gameUpdateHandlers(),
);
const { actions } = editMemberStats;

interface State {
  /** The typed texts, by the ID of the statistic. */
  typed: Record<string, string>;
  isTouched: boolean;
}

/** Edits the statistics of one player in a game. */
class EditMemberStats extends GameEditor<typeof editMemberStats, object, State> {
  readonly routeName = Routes.app.game.editMemberStats;
  state: State = { typed: {}, isTouched: false };

  actionHandlers = createHandlers(editMemberStats, {
    saveMemberStats: { done: this.goBack, error: this.showError },
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.gameRef.gameId, this.gameRef.gameType));

  private get member(): GameMember | undefined {
    const { team1GameMembers, team2GameMembers } = this.props.localState.viewModel ?? {};
    const { teamMemberId } = this.navParams;
    return [...(team1GameMembers ?? []), ...(team2GameMembers ?? [])].find(
      member => member.teamMemberId === teamMemberId,
    );
  }

  /** Without the statistics that only teams have. */
  private get stats(): GameStatItem[] {
    return this.member?.stats?.filter(({ statType }) => statType !== STAT.TEAM) ?? [];
  }

  private textOf = ({ statId, statValue }: GameStatItem) => this.state.typed[statId] ?? String(statValue ?? '');
  private isWrong = (stat: GameStatItem) => !COUNT.test(this.textOf(stat));

  private save = () => {
    const { stats } = this;
    const { memberId, teamId } = this.member!;
    const wrong = stats.filter(this.isWrong);
    if (wrong.length) {
      this.setState({ isTouched: true });
      const problems = wrong.map(({ statAcronym = '' }) =>
        t(`${TEXTS}.PleaseEnterValidSportItem`, { name: statAcronym }),
      );
      ToastHelper.danger(problems.join('\n'));
      return;
    }
    const { gameId, gameType } = this.navParams;
    const { typed } = this.state;
    const values = stats.flatMap(({ statId }) =>
      typed[statId] === undefined ? [] : { statId, statValue: typed[statId] },
    );
    this.dispatch(actions.saveMemberStatsAsync({ memberId, gameId, gameType, teamId, stats: values }));
  };

  private renderStat = (stat: GameStatItem) => {
    const { statId, statAcronym: name = '' } = stat;
    return (
      <Item key={statId} error={this.state.isTouched && this.isWrong(stat)} style={styles.stat}>
        <Text muted style={{ width: 110 }}>
          {name}
        </Text>
        <Input
          value={this.textOf(stat)}
          onChangeText={text => this.setState(({ typed }) => ({ typed: { ...typed, [statId]: text } }))}
          onBlur={() => this.setState({ isTouched: true })}
          placeholder={t(`${TEXTS}.InputSportNamePlaceHolder`, { name })}
          keyboardType="numeric"
          selectTextOnFocus
          returnKeyType="next"
          style={{ textAlign: 'right' }}
        />
      </Item>
    );
  };

  private renderFooter() {
    return (
      <>
        <RefusedEdit game={this.gameRef} />
        <AdsUnit />
        <Footer withPadding style={{ gap: 8 }}>
          <Button full light onPress={this.goBack} style={{ flex: 1 }}>
            {t(`${TEXTS}.Cancel`)}
          </Button>
          <LoadingButton
            full
            primary
            isLoading={this.progress('saveMemberStats')?.isExecuting}
            onPress={this.save}
            style={{ flex: 1 }}
          >
            {t(`${TEXTS}.Save`)}
          </LoadingButton>
        </Footer>
      </>
    );
  }

  render() {
    const { member } = this;
    return (
      <ScreenFrame
        title={member && memberName(member)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={member && this.renderFooter()}
      >
        {member && (
          <Content>
            <StatsTip text={t(`${TEXTS}.Tips`)} />
            {this.stats.map(this.renderStat)}
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

const styles = { stat: { marginTop: 6, paddingHorizontal: 12, backgroundColor: '#fff' } };

export const EditMemberStatsScreen = connectScreen(editMemberStats, EditMemberStats);
