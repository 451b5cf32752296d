import type { Route } from '../router';
import { core } from './core';
import { dashboard } from './dashboard';
import { intramural } from './intramural';
import { members } from './members';
import { network } from './network';
import { pages } from './pages';
import { pictures } from './pictures';
import { registration } from './registration';
import { uploads } from './uploads';

export const routes: Route[] = [
  ...core,
  ...dashboard,
  ...intramural,
  ...members,
  ...network,
  ...pages,
  ...pictures,
  ...registration,
  ...uploads,
];
