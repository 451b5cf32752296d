import type { Route } from '../router';
import { admin } from './admin';
import { challenges } from './challenges';
import { clubs } from './clubs';
import { core } from './core';
import { dashboard } from './dashboard';
import { discover } from './discover';
import { facility } from './facility';
import { facilityEditors } from './facilityEditors';
import { feedback } from './feedback';
import { fitness } from './fitness';
import { game } from './game';
import { gameEdit } from './gameEdit';
import { gameFeed } from './gameFeed';
import { gameLive } from './gameLive';
import { gameScore } from './gameScore';
import { intramural } from './intramural';
import { joinNetwork } from './joinNetwork';
import { me } from './me';
import { members } from './members';
import { memberships } from './memberships';
import { network } from './network';
import { pages } from './pages';
import { payments } from './payments';
import { pictures } from './pictures';
import { playoffs } from './playoffs';
import { registration } from './registration';
import { reservations } from './reservations';
import { sportEvent } from './sportEvent';
import { sportEventEditors } from './sportEventEditors';
import { sports } from './sports';
import { uploads } from './uploads';
import { waivers } from './waivers';
import { wizard } from './wizard';

export const routes: Route[] = [
  ...admin,
  ...challenges,
  ...clubs,
  ...core,
  ...dashboard,
  ...discover,
  ...facility,
  ...facilityEditors,
  ...feedback,
  ...fitness,
  ...game,
  ...gameEdit,
  ...gameFeed,
  ...gameLive,
  ...gameScore,
  ...intramural,
  ...joinNetwork,
  ...me,
  ...members,
  ...memberships,
  ...network,
  ...pages,
  ...payments,
  ...pictures,
  ...playoffs,
  ...registration,
  ...reservations,
  ...sportEvent,
  ...sportEventEditors,
  ...sports,
  ...uploads,
  ...waivers,
  ...wizard,
];
