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

export const en = {
  ...admin,
  ...app,
  ...club,
  ...components,
  ...conversation,
  ...discover,
  ...facility,
  ...fitness,
  ...game,
  ...intramural,
  ...league,
  ...madness,
  ...me,
  ...member,
  ...network,
  ...offline,
  ...playoff,
  ...reservation,
  ...signIn,
  ...sport,
  ...team,
};
