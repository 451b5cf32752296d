import { admin } from './admin';
import { app } from './app';
import { club } from './club';
import { components } from './components';
import { conversation } from './conversation';
import { discover } from './discover';
import { facility } from './facility';
import { fitness } from './fitness';
import { game } from './game';
import { intramural } from './intramural';
import { league } from './league';
import { madness } from './madness';
import { me } from './me';
import { member } from './member';
import { network } from './network';
import { offline } from './offline';
import { playoff } from './playoff';
import { reservation } from './reservation';
import { signIn } from './signIn';
import { sport } from './sport';
import { team } from './team';

/** The files by area. Each one is loaded when one of its texts is first needed. */
export const en = {
  signIn: () => signIn,
  components: () => components,
  app: () => app,
  admin: () => admin,
  club: () => club,
  conversation: () => conversation,
  discover: () => discover,
  facility: () => facility,
  fitness: () => fitness,
  game: () => game,
  intramural: () => intramural,
  league: () => league,
  madness: () => madness,
  me: () => me,
  member: () => member,
  network: () => network,
  offline: () => offline,
  playoff: () => playoff,
  reservation: () => reservation,
  sport: () => sport,
  team: () => team,
};
