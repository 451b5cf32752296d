import type { Route } from '../router';
import { admin } from './admin';
import { clubs } from './clubs';
import { core } from './core';
import { dashboard } from './dashboard';
import { feedback } from './feedback';
import { intramural } from './intramural';
import { joinNetwork } from './joinNetwork';
import { members } from './members';
import { network } from './network';
import { pages } from './pages';
import { pictures } from './pictures';
import { registration } from './registration';
import { sports } from './sports';
import { uploads } from './uploads';
import { wizard } from './wizard';

export const routes: Route[] = [
  ...admin,
  ...clubs,
  ...core,
  ...dashboard,
  ...feedback,
  ...intramural,
  ...joinNetwork,
  ...members,
  ...network,
  ...pages,
  ...pictures,
  ...registration,
  ...sports,
  ...uploads,
  ...wizard,
];
