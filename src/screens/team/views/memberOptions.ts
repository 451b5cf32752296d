import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import type { BoardOption } from '@/ui/components/dialog/BulletinBoard';
import { RoleChange, type RoleChangeRequest, type TeamContext, TeamRole, type TeamRosterMember } from '../records';

const { app } = Routes;
const TEXTS = 'screens.team.views.roster';

interface MemberChanges {
  onRemoveTeamPlayer: (memberId: string) => void;
  onEditTeamMemberRole: (request: RoleChangeRequest) => void;
}

/** The actions for a member of the team. The server decides whether a role may change. */
export function memberOptions(
  { id, memberId, plainName: memberName, name, teamRole, gender, teamMemberImage }: TeamRosterMember,
  { isSportAdmin, isTeamAdmin, teamInfo }: TeamContext,
  { onRemoveTeamPlayer, onEditTeamMemberRole }: MemberChanges,
): BoardOption[] {
  // A nomad without a role can't get one.
  const isNomad = name.includes('Nomad');
  const isMember = teamRole === TeamRole.Member && !isNomad;
  const isCoCaptain = teamRole === TeamRole.CoCaptain;
  const changeRole = (actionType: number) => () => onEditTeamMemberRole({ teamMemberId: id, memberName, actionType });
  const options: (BoardOption | false | undefined)[] = [
    {
      text: t(`${TEXTS}.playerInfo`),
      icon: 'person',
      // Back from the profile must lead to the home tab.
      action: () => {
        NavigationService.resetToMainTab(app.main.home);
        NavigationService.navigateToPage(app.main.player, { memberId, memberName, gender });
      },
    },
    isSportAdmin && {
      text: t(`${TEXTS}.suspendMember`),
      icon: 'lock-closed-outline',
      action: () => NavigationService.navigateToPage(app.team.addSuspension, { memberId, teamId: teamInfo.teamId }),
    },
    isTeamAdmin && {
      text: t(`${TEXTS}.removePlayer`),
      icon: 'close',
      action: () => onRemoveTeamPlayer(memberId),
    },
    {
      text: t(`${TEXTS}.sendMessage`),
      icon: 'mail',
      action: () =>
        NavigationService.navigateToPage(app.conversation.chat, {
          members: [{ id: memberId, name: memberName, image: teamMemberImage }],
        }),
    },
    (isMember || isCoCaptain) && {
      text: t(`${TEXTS}.makeCaptain`),
      icon: 'person-circle',
      action: changeRole(RoleChange.MakeCaptain),
    },
    isMember && {
      text: t(`${TEXTS}.makeCoCaptain`),
      icon: 'person-add',
      action: changeRole(RoleChange.MakeCoCaptain),
    },
    isCoCaptain &&
      !isNomad && {
        text: t(`${TEXTS}.removePrivileges`),
        icon: 'remove-circle',
        action: changeRole(RoleChange.RemovePrivileges),
      },
  ];
  return options.filter(option => !!option);
}
