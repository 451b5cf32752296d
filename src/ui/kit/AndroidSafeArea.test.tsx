import { act, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Platform, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { AndroidSafeArea } from './AndroidSafeArea';

test("ends Android's pages above the keyboard, even if they open while it is visible", () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const open = () =>
    render(
      <SafeAreaInsetsContext.Provider value={{ top: 30, right: 0, bottom: 24, left: 0 }}>
        <AndroidSafeArea color="blue">{null}</AndroidSafeArea>
      </SafeAreaInsetsContext.Provider>,
    );
  open();
  const below = () => screen.UNSAFE_getAllByType(View).at(-1)!.props.style.height;
  expect(below()).toBe(24);
  act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300 } }));
  expect(below()).toBe(324);
  open();
  expect(below()).toBe(324);
  act(() => DeviceEventEmitter.emit('keyboardDidHide'));
  expect(below()).toBe(24);
});
