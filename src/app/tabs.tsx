/** The navigator that shows one of several pages and a bar to change between them. */
export { createBottomTabNavigator as createTabs } from '@react-navigation/bottom-tabs';
