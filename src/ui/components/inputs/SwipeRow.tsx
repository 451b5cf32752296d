export { SwipeableRow as SwipeRow } from './SwipeableRow';
