/*
 * Serves the form with which the staff suspend a member: the screen itself, the options of its
 * pickers, and the final post that stores the suspension. A picker's answer depends on an earlier
 * choice, such as a school for sports, a sport for leagues and a league for teams. Routes that
 * concern one school call requireStaff for it before they answer, while the list of a member's
 * teams is filtered instead.
 */
import type { AddSuspensionView, Option } from '../../src/screens/team/addSuspension/actions';
import { activeRosterSpotsOf, db, hierarchyOf, sportOf } from '../db';
import { leaguesOf } from '../db/intramurals';
import { ApiError, type Context, get, post } from '../router';
import { screenView } from '../screenView';

/** The staff can suspend a member from playing. */

const SPECIFIC_DATE = 0;
const AMOUNT_PAID = 1;

/**
 * Numeric ids become strings here, so pickers with either kind of id give the same shape.
 */
const option = ({ id, name }: { id: string | number; name: string }): Option => ({ value: String(id), text: name });

/** A route for the options of one picker in the suspension form. */
const optionsGet = (
  name: string,
  optionsOf: (input: Context['input']) => { networkId: string; options: { id: string | number; name: string }[] },
) =>
  get(`/v3/teams/${name}ForAddSuspensionView`, context => {
    // The school is known only once the options are looked up, because some pickers send just a
    // sport or a league. The check must therefore stay between the lookup and the return.
    const { networkId, options } = optionsOf(context.input);
    context.requireStaff(networkId);
    return options.map(option);
  });

/**
 * Takes the kind of sport first and returns the lookup that optionsGet expects, so one function
 * serves both sport pickers.
 */
const sports = (isClub: boolean) => (input: Context['input']) => ({
  networkId: String(input.schoolId),
  options: db.sports.where(sport => sport.networkId === input.schoolId && sport.isClub === isClub),
});

export const teamSuspensions = [
  post('/v3/views/mobile/teams/loadAddSuspensionScreen', context => {
    // The school comes from the team's own record, not from the request.
    const { network } = hierarchyOf(db.teams.get(context.input.teamId));
    context.requireStaff(network.id);
    const { id: schoolId, fitnessEnabled: enableFitness, clubEnabled: enableClub } = network;
    return screenView<AddSuspensionView>(context, { addSuspensionViewModel: { schoolId, enableFitness, enableClub } });
  }),

  optionsGet('getIntramuralSport', sports(false)),
  optionsGet('getClubSport', sports(true)),
  optionsGet('getLeagueList', ({ sportId }) => {
    const { networkId } = db.sports.get(sportId);
    return { networkId, options: leaguesOf(networkId, { sportId }) };
  }),
  optionsGet('getTeamList', ({ leagueId }) => ({
    networkId: sportOf(db.leagues.get(leagueId)).networkId,
    options: db.teams.where(team => team.leagueId === leagueId),
  })),
  optionsGet('getFitnessClassList', ({ schoolId }) => ({
    networkId: String(schoolId),
    options: db.classes.where(({ networkId, kind }) => networkId === schoolId && kind === 'fitness'),
  })),
  get('/v3/teams/getMemberTeamListForAddSuspensionView', context => {
    // These teams can belong to several schools, so no single school can be checked up front.
    const teams = activeRosterSpotsOf(db.members.get(context.input.memberId).id).map(({ teamId }) =>
      db.teams.get(teamId),
    );
    // Teams of schools where the user isn't staff are left out quietly; requireStaff would refuse
    // the whole list because of one of them.
    return teams.filter(team => context.isStaff(hierarchyOf(team).network.id)).map(option);
  }),

  post('/v3/teams/suspendTeamMember', context => {
    const { input } = context;
    const { schoolId: networkId, suspensionType } = input;
    context.requireStaff(networkId);
    const [start, end] = [new Date(input.startDate), new Date(input.endDate)];
    // An unreadable date doesn't throw in the Date constructor. It only yields NaN as its time,
    // which is caught here.
    if (Number.isNaN(start.getTime())) throw new ApiError(1, 'Please say when the suspension starts.');
    // The negated comparison also refuses an unreadable end date, since comparing with NaN is
    // false. An end equal to the start is refused too.
    if (suspensionType === SPECIFIC_DATE && !(end > start)) {
      throw new ApiError(1, 'The suspension has to end after it starts.');
    }
    // A missing or non-numeric amount turns into NaN and fails this test, just as 0 does.
    if (suspensionType === AMOUNT_PAID && !(Number(input.paymentAmount) > 0)) {
      throw new ApiError(1, 'Please enter the amount to pay.');
    }
    // Only a suspension of the specific-date type stores an end; for the other types it stays
    // undefined, whatever end date was sent.
    db.suspensions.add({
      id: db.suspensions.nextNumber(),
      memberId: db.members.get(input.memberId).id,
      networkId,
      fromType: input.suspensionFromType,
      fromId: String(input.suspensionFromId),
      reason: String(input.suspensionDescription),
      start,
      end: suspensionType === SPECIFIC_DATE ? end : undefined,
    });
  }),
];
