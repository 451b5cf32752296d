import { useWindowDimensions } from 'react-native';

/** On wide screens the pages are a column in the middle. */
export const WIDEST_PAGE = 720;

export const usePageWidth = () => Math.min(useWindowDimensions().width, WIDEST_PAGE);
