import { useWindowDimensions } from 'react-native';

/** On wide windows the pages are a column in their middle. */
export const WIDEST_PAGE = 720;

export const usePageWidth = () => Math.min(useWindowDimensions().width, WIDEST_PAGE);
