import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { IPhoneXHelper } from '../styles';
import { Header } from './Header';
import { InModalContext } from './Pressable';

afterEach(() => {
  IPhoneXHelper.hasStickyAds = false;
  IPhoneXHelper.stickyAdsHasHeight = false;
});

test('reduces the height of a header under a sticky ad, except in a dialog', () => {
  const heightOf = (props: object, isInModal = false) => {
    render(
      <InModalContext value={isInModal}>
        <Header testID="header" {...props} />
      </InModalContext>,
    );
    return StyleSheet.flatten(screen.getByTestId('header').props.style).height;
  };
  const before = heightOf({});
  IPhoneXHelper.hasStickyAds = true;
  IPhoneXHelper.stickyAdsHasHeight = true;
  expect(heightOf({})).toBe(before - 15);
  expect(heightOf({ withoutHeight: true })).toBe(0);
  expect(heightOf({}, true)).toBe(before);
});
