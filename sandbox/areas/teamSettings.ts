/*
 * Loads a team's settings for the app and changes them one at a time. Each route starts with
 * requireTeamAdmin; loading takes the team's ID from entityId, the changes take it from teamId.
 * settingPost hands the team and the input to a small function that checks the value where needed
 * and writes it straight to the team's record. Affiliations and colours are checked against the
 * same lists that loading sends.
 */
import type { NameVo, TeamSettingView, TeamSettingViewModel } from '../../src/screens/team/setting/actions';
import { hierarchyOf } from '../db';
import type { Team } from '../db/records';
import { ApiError, type Context, post } from '../router';
import { screenView } from '../screenView';
import { requireTeamAdmin } from './teamRights';
import { isUploadedPicture } from './uploads';

/** The settings that the captains can change for their team. */

const AFFILIATIONS = ['Residence Halls', 'Greek Life', 'Faculty and Staff', 'Independent'].map((name, index) => ({
  id: `affiliation${index + 1}`,
  name,
}));
/**
 * The hex code is the ID, so a colour sent back has to be spelled exactly as here, in lower case.
 * The exclamation marks are for the type checker, which sees each pair as a list of strings of any
 * length.
 */
const COLORS = [
  ['#c62828', 'Red'],
  ['#1565c0', 'Blue'],
  ['#2e7d32', 'Green'],
  ['#f9a825', 'Yellow'],
  ['#6a1b9a', 'Purple'],
  ['#ef6c00', 'Orange'],
  ['#00838f', 'Teal'],
  ['#37474f', 'Grey'],
].map(([id, name]) => ({ id: id!, name: name! }));

/**
 * A cancelled request and one that was never made look alike: newName falls back to the empty
 * default, and hasChangeNameRequest is false.
 */
const nameVo = ({ name, newName = '' }: Team): NameVo => ({
  teamName: name,
  hasChangeNameRequest: !!newName,
  newNameOfChangeRequest: newName,
});

const requireOneOf = <Item extends { id: string }>(items: Item[], id: unknown): Item => {
  const found = items.find(item => item.id === id);
  if (!found) throw new ApiError(1, 'This choice does not exist.');
  return found;
};

/** A route that changes one setting. */
const settingPost = (path: string, change: (team: Team, input: Context['input'], context: Context) => unknown) =>
  post(`/v3/teams/setting/${path}`, context =>
    change(requireTeamAdmin(context, context.input.teamId), context.input, context),
  );

export const teamSettings = [
  post('/v3/views/mobile/teams/loadteamsetting', context => {
    const team = requireTeamAdmin(context, context.input.entityId);
    const { affiliationId, color, description = '', logo } = team;
    const viewModel: TeamSettingViewModel = {
      nameVo: nameVo(team),
      enableNetworkAffiliation: true,
      teamAffiliationVo: {
        enableAffiliation: true,
        schoolAffiliationList: AFFILIATIONS,
        selectTeamAffiliation: affiliationId ? { id: affiliationId } : null,
      },
      teamColorVo: { avaliableTeamColorList: COLORS, selectTeamColor: { id: color } },
      description,
      logo,
      autoAcceptMemberRequest: !!team.acceptsAllRequests,
      lookingForPlayers: team.lookingForPlayers ?? 0,
    };
    return screenView<TeamSettingView>(context, { viewModel });
  }),

  // A name from the staff applies at once. The staff have to approve a name from a captain.
  settingPost('changename', (team, { teamName }, context) => {
    // Trimming first makes a name of blanks count as empty.
    const name = String(teamName ?? '').trim();
    if (!name) throw new ApiError(1, 'A team needs a name.');
    if (context.isStaff(hierarchyOf(team).network.id)) team.name = name;
    else team.newName = name;
    return nameVo(team);
  }),
  settingPost('cancelchangenamerequest', team => {
    team.newName = undefined;
  }),
  settingPost('changeaffiliation', (team, { affiliationId }) => {
    // The IDs follow the position in the list, from affiliation1 to affiliation4. A name inserted
    // in the middle would make stored IDs point to other names.
    team.affiliationId = requireOneOf(AFFILIATIONS, affiliationId).id;
  }),
  settingPost('changeteamcolor', (team, { hexCode }) => {
    // An unknown colour throws before anything is assigned, so colour and pattern stay as they
    // are. A new colour clears the old pattern.
    team.color = requireOneOf(COLORS, hexCode).id;
    team.colorPattern = '';
  }),
  settingPost('changeautoacceptrequest', (team, { autoAcceptMemberRequest }) => {
    // Only the boolean true turns this on; the text 'true' or the number 1 turns it off.
    team.acceptsAllRequests = autoAcceptMemberRequest === true;
  }),
  settingPost('changeteamlookforplayer', (team, { lookingForPlayers }) => {
    // The comparison is strict, so the number 1 passes and the text '1' is refused.
    if (![0, 1, 2].includes(lookingForPlayers)) throw new ApiError(1, 'This choice does not exist.');
    team.lookingForPlayers = lookingForPlayers;
  }),
  settingPost('changeteamdescription', (team, { description }) => {
    team.description = String(description ?? '');
  }),
  settingPost('changelogo', (team, { logo }) => {
    if (!isUploadedPicture(logo)) throw new ApiError(1, 'This picture was not uploaded.');
    team.logo = logo;
  }),
];
