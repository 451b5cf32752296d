import { AdsUnit } from '@/ads/AdsUnit';
import type { ReturnValueOutVo } from '@/core/api/ReturnValueOutVo';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { StepFailure } from '@/ui/components/frame/StepFailure';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Content, Footer } from '@/ui/kit';
import { chooseLevel, currentRunOf, globalNavigationWizard, preset, type WizardState } from './actions';
import { LevelPicker } from './LevelPicker';
import { type Choices, LEVELS, type Level, NONE } from './levels';
import { buttonText, type Mode, modeOf, refusalText } from './modes';
import { levelsOf, listRunOf, loadList, pickersOf } from './pickers';
import type { WizardLeagueItem } from './service';

const { actions } = globalNavigationWizard;

/** For an entity type in `SCHOOL`, the ID is that of the school. For the others, the wizard requests the school. */
const SCHOOL = ['network', 'club', 'fitness', 'intramural'];
const BELOW_SCHOOL = ['sport', 'league', 'division', 'team'] as const;

/**
 * Lets the member choose a school, a sport, a league and so on. Then opens the page to create a team there, to join a
 * team, or to join the league as a free agent.
 */
class GlobalNavigationWizard extends AuthorizedScreen<typeof globalNavigationWizard, object, { isReady: boolean }> {
  readonly routeName = Routes.app.globalNavigationWizard;
  /** The pickers are hidden until their first lists have loaded, and the choices from the parameters are made. */
  state = { isReady: false };

  private readonly mode = modeOf(this.navParams.action);
  private readonly isCreate = this.mode?.button === 'createTeam';
  private readonly levels = levelsOf(this.mode);
  private readonly entityType = `${this.navParams.entityType}`.toLowerCase();
  private readonly lookedUpType = BELOW_SCHOOL.find(type => type === this.entityType);

  private startAtOwnSchool = ({ data }: ExecutedAction, { choices }: WizardState) => {
    const isNamed = this.lookedUpType || choices.networkId !== NONE;
    if (!isNamed && data.initNetworkId) this.preselect({ networkId: data.initNetworkId });
  };

  /** If the league has no divisions, chooses for the member. */
  private chooseOnlyDivision = () => {
    const { choices } = this.props.pageStore.state;
    const list = listRunOf('divisionId', this.props.pageStore.state)?.data;
    if (!list?.isLeagueLevel) return;
    let { divisionId } = choices;
    if (!list.showWaitList) divisionId = this.isCreate ? '' : list.defaultDivisionId;
    else if (divisionId === NONE) divisionId = list.divisionList[0].id;
    if (divisionId !== choices.divisionId) this.preselect({ divisionId });
  };

  actionHandlers = createHandlers(globalNavigationWizard, {
    getNetworkList: { done: this.startAtOwnSchool },
    getEntityDetail: { done: ({ data }) => this.preselect(data) },
    getDivisionList: { done: this.chooseOnlyDivision },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    const { entityId, entityType } = this.navParams;
    this.dispatch(actions.getNetworkListAsync());
    this.dispatch(actions.loadScreenViewAsync(entityId, entityType));
    if (SCHOOL.includes(this.entityType)) this.preselect({ networkId: entityId });
    this.lookUp();
  }

  operationEnded(record: ExecutedAction, state: unknown) {
    super.operationEnded(record, state);
    const now = this.props.pageStore.state;
    const lookUp = currentRunOf('getEntityDetail', now);
    const isListing = this.levels.some(level => listRunOf(level, now)?.isExecuting);
    if (!this.state.isReady && !isListing && (!lookUp || lookUp.isDone)) this.setState({ isReady: true });
  }

  private lookUp = () => {
    if (this.lookedUpType) this.dispatch(actions.getEntityDetailAsync(this.lookedUpType, this.navParams.entityId));
  };

  /** Makes choices for the member, and loads what depends on each of them. */
  private preselect(choices: Partial<Choices>) {
    this.dispatch(preset(choices));
    for (const level of this.levels) if (level in choices) this.loadNextOrCheck(level);
  }

  private choose = (level: Level, value: string) => {
    const isNew = value !== this.props.pageStore.state.choices[level];
    this.dispatch(chooseLevel(level, value));
    if (value === NONE) return;
    if (isNew) this.loadNextOrCheck(level);
    else if (level === 'leagueId') this.chooseOnlyDivision();
  };

  /** After a choice, loads the next list. After the last one, asks the server whether the member may continue. */
  private loadNextOrCheck(level: Level) {
    const next = this.levels[LEVELS.indexOf(level) + 1];
    if (next) this.list(next);
    else this.check();
  }

  private list = (level: Level) => this.dispatch(loadList(level, this.props.pageStore.state, this.isCreate));

  /** Checks again whether the member may continue. For example, they may have joined a team since the last check. */
  load = () => {
    if (this.mode && this.props.pageStore.state.choices[this.mode.last] !== NONE) this.check();
  };
  private check = () => {
    if (this.mode) this.dispatch(this.mode.startCheck(this.props.pageStore.state.choices));
  };

  private continueToForm = (mode: Mode, answer: ReturnValueOutVo) => {
    if (answer.returnValue) {
      const params = { ...this.navParams, ...mode.paramsOf(this.props.localState.choices) };
      NavigationService.navigateToPage(mode.route, params);
    } else {
      showAlert('', refusalText(mode, answer), [{ text: t('components.ui.commonModal.ok') }]);
      this.refetchAfterRefusal();
    }
  };

  private renderButton() {
    const { mode, props } = this;
    if (!mode) return null;
    const check = currentRunOf(mode.check, props.localState);
    const leagues: WizardLeagueItem[] = listRunOf('leagueId', props.localState)?.data ?? [];
    const league = leagues.find(({ id }) => id === props.localState.choices.leagueId);
    return (
      <Footer withPadding>
        <Body>
          <LoadingButton
            full
            primary
            isLoading={check?.isExecuting}
            disabled={!check?.isDone}
            onPress={() => this.continueToForm(mode, check?.data)}
          >
            {buttonText(mode, league)}
          </LoadingButton>
        </Body>
      </Footer>
    );
  }

  render() {
    const { localState } = this.props;
    const { isReady } = this.state;
    const lookUp = currentRunOf('getEntityDetail', localState);
    return (
      <ScreenFrame
        title={t('screens.network.globalNavigationWizard.navigation')}
        onBack={this.goBack}
        loading={lookUp?.error ? lookUp : !isReady}
        onRetry={this.lookUp}
        footer={
          <>
            <AdsUnit />
            {isReady && this.renderButton()}
          </>
        }
      >
        {isReady && (
          <Content grayBg contentContainerStyle={{ padding: 10 }}>
            <MarkDirtyContext value={neverDirty}>
              {pickersOf(localState, this.mode).map(({ level, ...picker }) => (
                <LevelPicker
                  key={level}
                  {...picker}
                  value={localState.choices[level]}
                  onChange={value => this.choose(level, value)}
                  progress={listRunOf(level, localState)}
                  onRetry={() => this.list(level)}
                />
              ))}
            </MarkDirtyContext>
            <StepFailure progress={this.mode && currentRunOf(this.mode.check, localState)} onRetry={this.check} />
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

export const GlobalNavigationWizardScreen = connectScreen(globalNavigationWizard, GlobalNavigationWizard);
