import { NavigationService, type RouteTarget } from '@/core/navigation/NavigationService';
import type { ParamsOf } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import type { BoardOption } from '@/ui/components/dialog/BulletinBoard';
import type { TeamContext } from './records';

const { app } = Routes;
const TEXTS = 'screens.team.default';

/** Whether the user has a part in the team or its school, and so gets the board with actions. */
export const hasBoard = ({ isTeamMember, isTeamAdmin, isSchoolChair, isSportReferee }: TeamContext) =>
  !!(isTeamMember || isTeamAdmin || isSchoolChair || isSportReferee);

/** The actions that the user may take with the team. */
export function boardOptions(context: TeamContext, teamId: string, askToLeave: () => void): BoardOption[] {
  const { isTeamMember, isTeamAdmin, isSportAdmin, isSportReferee, allowTimePreference, teamInfo } = context;
  const leads = isTeamAdmin || context.isSchoolChair;
  const { teamName, schoolId: networkId } = teamInfo;
  const open = <Route extends RouteTarget>(route: Route, ...params: ParamsOf<Route>) => ({
    action: () => NavigationService.navigateToPage(route, ...params),
  });
  const options: (BoardOption | false | undefined)[] = [
    (isSportAdmin || isSportReferee) && {
      text: t(`${TEXTS}.addPlayer`),
      icon: 'add',
      iconSize: 38,
      ...open(app.team.addPlayer, { teamId, teamName, networkId }),
    },
    leads && {
      text: t(`${TEXTS}.invite`),
      ...(isSportAdmin ? { icon: 'send', iconSize: 36 } : { icon: 'add', iconSize: 38 }),
      ...open(app.inviteTeamMember, { teamId }),
    },
    leads &&
      allowTimePreference && {
        text: t(`${TEXTS}.timePreference`),
        icon: 'time-outline',
        ...open(app.teamTimePreference, { teamId }),
      },
    isTeamAdmin && {
      text: t(`${TEXTS}.changeDivision`),
      icon: 'swap-horizontal',
      ...open(app.team.moveTeam, { entityId: teamId, entityType: 'team' }),
    },
    isTeamAdmin && {
      text: t(`${TEXTS}.setting`),
      icon: 'settings',
      ...open(app.team.setting, { teamId, teamName }),
    },
    isTeamMember && { text: t(`${TEXTS}.leaveTeam`), icon: 'exit', action: askToLeave },
    context.showDivisionPreference && {
      text: t(`${TEXTS}.divisionPreference`),
      icon: 'apps',
      ...open(app.teamDivisionPreference, { teamId }),
    },
  ];
  return options.filter(option => !!option);
}
