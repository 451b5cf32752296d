import { createRef } from 'react';
import { View } from 'react-native';
import { CODES, ENTITY_TYPE } from '@/core/AppConstants';
import { savedButUnreadable } from '@/core/api/ApiError';
import { Routes } from '@/core/navigation/Routes';
import { type AlertButton, showAlert } from '@/core/prompts';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { CommonModal } from '@/ui/components/dialog/CommonModal';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Text } from '@/ui/kit';
import { AddMemberPage } from '../../shared/memberSearch/AddMemberPage';
import { askAboutPayment } from '../../shared/memberSearch/paymentChecks';
import type { MemberCandidate, SearchCriteria } from '../../shared/memberSearch/records';
import { searchHandler } from '../../shared/memberSearch/search';
import { AddDialog } from './AddDialog';
import {
  type AddPlayerResult,
  type AddPlayerVO,
  addPlayer,
  type CreateMemberVO,
  hasResultLists,
  wasAdded,
} from './actions';
import { JoinedTeams } from './JoinedTeams';
import { NewPlayerForm } from './NewPlayerForm';

const { actions } = addPlayer;
const TEXTS = 'screens.team.addPlayer';

/** Staff find a member, or create their account, and add them to a team. */
class AddPlayer extends AddMemberPage<typeof addPlayer> {
  readonly routeName = Routes.app.team.addPlayer;
  protected readonly texts = TEXTS;
  protected readonly title = t(`${TEXTS}.addPlayers`, { teamName: this.navParams.teamName });
  /** Whether the member in the dialog is added as a nomad. Undefined if the team takes no nomads. */
  private isNomad?: boolean;
  private readonly question = createRef<CommonModal>();

  private addedHandlers = this.resultHandlers(() => t(`${TEXTS}.addPlayerSuccess`));

  private handleAdded = (adding: ExecutedAction<AddPlayerResult | null, { vo: AddPlayerVO }>, state: unknown) => {
    if (!hasResultLists(adding.data)) return this.displayError(savedButUnreadable());
    const { ineligiblePlayers, notAllowJoinPlayers, joinAsNomadPlayers } = adding.data;
    if (ineligiblePlayers?.length) this.askToAddAnyway(adding.vo, t(`${TEXTS}.ineligbleAlert`));
    else if (wasAdded(adding.data, adding.vo)) this.addedHandlers.done?.(adding, state);
    else this.askToAddAnyway(adding.vo, notAllowJoinPlayers?.[0]?.errorMsg, joinAsNomadPlayers);
  };

  /** Sends the user's answer together with everything that was sent before. */
  private handleRefused = ({ error, vo }: ExecutedAction<null, { vo: AddPlayerVO }>) => {
    const [player] = vo.players;
    const isAsked = askAboutPayment(error, {
      texts: TEXTS,
      packagesTitle: `${TEXTS}.MemberAvailablePackagesForCurrentTeam`,
      answer: checks => this.send({ ...vo, players: [{ ...player, ...checks }] }),
      cancel: this.closeDialog,
    });
    if (!isAsked) this.displayError(error);
  };

  /** If the student ID doesn't fit the school's sheet, staff choose what to do about it. */
  private handleNotCreated = (creating: ExecutedAction<null, { vo: CreateMemberVO }>) => {
    const { error, vo, target } = creating;
    const answer = (text: 'addToSheet' | 'UpdateIDSheet' | 'ignore', actionType: 1 | 2 | 3): AlertButton => ({
      text: t(`${TEXTS}.${text}`),
      onPress: () => this.create({ ...vo, actionType }, target),
    });
    const { code, message = '' } = error!;
    if (code !== CODES.SID_NOT_MATCH && code !== CODES.SID_NOT_IN_SHEET) {
      this.showNotCreated(creating);
      return;
    }
    showAlert(t(`${TEXTS}.continue`), this.withMemberName(creating, message), [
      code === CODES.SID_NOT_IN_SHEET ? answer('addToSheet', 1) : answer('UpdateIDSheet', 2),
      answer('ignore', 3),
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
    ]);
  };

  actionHandlers = createHandlers(addPlayer, {
    loadScreenView: this.handleLoad,
    searchMember: searchHandler,
    addToTeam: { done: this.handleAdded, error: this.handleRefused },
    createMember: {
      done: creating => this.showCreated(creating, t(`${TEXTS}.createSuccess`)),
      error: this.handleNotCreated,
    },
    updateSID: this.resultHandlers(() => t(`${TEXTS}.sidUpdateSuccess`)),
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.navParams.teamId, ENTITY_TYPE.TEAM));
  protected search(criteria: SearchCriteria, pageIndex: number) {
    const { teamId, networkId } = this.navParams;
    this.dispatch(actions.searchMemberAsync({ teamId, networkId }, criteria, pageIndex));
  }
  private send = (vo: AddPlayerVO) => this.dispatch(actions.addToTeamAsync(vo));
  private create = (vo: CreateMemberVO, searchNumber: unknown) =>
    this.dispatch(actions.createMemberAsync(vo, searchNumber));

  /** Asks whether to ignore the league's restrictions. The dialog stays open under the question, with its entries. */
  private askToAddAnyway(vo: AddPlayerVO, markup?: string, nomads?: { name: string }[] | null) {
    this.question.current?.show({
      confirmButtonText: t(`${TEXTS}.add`),
      showCancelButton: true,
      onConfirmButtonPress: () => this.send({ ...vo, ignoreRestrictions: true }),
      body: (
        <View style={{ gap: 10 }}>
          <Text strong>{t(`${TEXTS}.areYouSureContinueAdd`)}</Text>
          {markup && <AutoHeightWebView source={{ html: markup }} maxHeight={350} />}
          {!!nomads?.length && (
            <Text>{[t(`${TEXTS}.followingJoinAsNomad`), ...nomads.map(({ name }) => name)].join('\n')}</Text>
          )}
        </View>
      ),
    });
  }

  protected startAdding(member: MemberCandidate) {
    const add = (isNomad?: boolean) => {
      this.isNomad = isNomad;
      super.startAdding(member);
    };
    if (!this.props.localState.viewModel?.enableNomadJoining) add();
    else {
      showAlert(t(`${TEXTS}.actionOption`), '', [
        { text: t(`${TEXTS}.add`), onPress: () => add(false) },
        { text: t(`${TEXTS}.addAsNomad`), onPress: () => add(true) },
        { text: t(`${TEXTS}.cancel`), style: 'cancel' },
      ]);
    }
  }

  protected renderMore({ memberId, memberTeams }: MemberCandidate) {
    return <JoinedTeams key={memberId} teams={memberTeams} />;
  }

  protected renderAddDialog(member: MemberCandidate) {
    const { teamId } = this.navParams;
    return (
      <AddDialog
        vm={this.props.localState.viewModel!}
        member={member}
        isSending={this.progress('addToTeam')?.isExecuting}
        onAdd={(waiverOption, jerseyNumber) => {
          const { memberId } = member;
          const checks = { isUsePackage: true, checkIfNeedShowPaymentAlert: true };
          const player = { memberId, waiverOption, jerseyNumber, isNomad: this.isNomad, ...checks };
          this.send({ players: [player], ignoreRestrictions: false, teamId });
        }}
        onClose={this.closeDialog}
      >
        <CommonModal ref={this.question} />
      </AddDialog>
    );
  }

  protected renderSidButtons({ memberId }: MemberCandidate, sid: string) {
    const renderButton = (text: 'updateAccount' | 'updateAccountIdSheet', updateIdSheet: boolean) => (
      <LoadingButton
        full
        primary
        isLoading={this.progress('updateSID')?.isExecuting}
        onPress={() => this.dispatch(actions.updateSIDAsync(this.navParams.teamId, memberId, { sid, updateIdSheet }))}
      >
        {t(`${TEXTS}.${text}`)}
      </LoadingButton>
    );
    return (
      <>
        {renderButton('updateAccount', false)}
        {renderButton('updateAccountIdSheet', true)}
      </>
    );
  }

  protected renderNewMember(criteria: SearchCriteria) {
    const { viewModel, found } = this.props.localState;
    const { firstName, lastName, studentEmail: email } = found?.studentInfoFromSso ?? {};
    const { teamId } = this.navParams;
    return (
      <NewPlayerForm
        vm={viewModel!}
        criteria={criteria}
        known={found?.studentInfoFromSso ? { firstName, lastName, email } : undefined}
        isSending={this.progress('createMember', String(found?.searchNumber))?.isExecuting}
        onCreate={(account, jerseyNumber) =>
          this.create(
            {
              teamId,
              networkId: viewModel!.schoolId,
              jerseyNumber,
              actionType: 0,
              ...account,
              checkIfNeedShowPaymentAlert: false,
            },
            found?.searchNumber,
          )
        }
        onCancel={this.leaveSearch}
      />
    );
  }
}

export const AddPlayerScreen = connectScreen(addPlayer, AddPlayer);
