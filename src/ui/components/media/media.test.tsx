import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Svg } from 'react-native-svg';
import { type AlertRequest, mountHost } from '@/core/prompts';
import * as external from '@/platform/openExternal';
import * as photos from '@/platform/photos';
import { Text, Thumbnail } from '@/ui/kit';
import { Avatar } from './Avatar';
import { ImagePickerHelper } from './ImagePickerHelper';
import { MapPlace } from './MapPlace';
import { SignatureView } from './SignatureView';

jest.mock('@/platform/photos');
const { choosePhoto, requestCameraAccess, takePhoto } = jest.mocked(photos);

describe('ImagePickerHelper', () => {
  const files = [{ uri: 'file:///a.jpg', fileName: 'a.jpg' }];
  const [onPicked, onError, onCancel, toast] = [jest.fn(), jest.fn(), jest.fn(), jest.fn()];

  beforeEach(() => jest.resetAllMocks());

  /** Opens the choices and taps one of them. The callbacks are `onError` and `onCancel`. */
  async function tap(choice: string, ...callbacks: (typeof onError)[]) {
    mountHost('alert', {
      show: ({ buttons }: AlertRequest) => buttons.find(({ text }) => text === choice)!.onPress?.(),
    });
    mountHost('toast', { show: ({ text }) => toast(text), hide: () => {} });
    ImagePickerHelper.handleUploadPhoto({ includeBase64: false }, onPicked, ...callbacks);
    await new Promise(resolve => setTimeout(resolve));
  }

  test('opens the camera only with permission', async () => {
    requestCameraAccess
      .mockResolvedValueOnce(false)
      .mockRejectedValueOnce(new Error('gone'))
      .mockResolvedValueOnce(true);
    takePhoto.mockResolvedValue(files);
    await tap('Take Photo', onError, onCancel);
    await tap('Take Photo', onError, onCancel);
    expect(takePhoto).not.toHaveBeenCalled();
    expect(toast.mock.calls).toEqual([['Camera permission denied'], ['Unknown Error']]);

    await tap('Take Photo', onError, onCancel);
    expect(takePhoto).toHaveBeenCalledWith({ includeBase64: false });
    expect(onPicked.mock.calls).toEqual([[{ files }]]);
    expect([onError, onCancel].flatMap(({ mock }) => mock.calls)).toEqual([]);
  });

  test('reports an empty choice and an error to the callbacks, and shows an error that has no callback', async () => {
    await tap('Cancel', onError, onCancel);
    expect(onCancel).not.toHaveBeenCalled();

    choosePhoto.mockResolvedValueOnce([]).mockRejectedValue(new Error('Too large'));
    await tap('Choose from Library', onError, onCancel);
    expect(onCancel).toHaveBeenCalledTimes(1);
    await tap('Choose from Library', onError, onCancel);
    expect(onError.mock.calls).toEqual([['Too large']]);
    expect(toast).not.toHaveBeenCalled();
    await tap('Choose from Library');
    expect(toast.mock.calls).toEqual([['Too large']]);
    expect(onPicked).not.toHaveBeenCalled();
  });
});

test("opens a place in the device's map", () => {
  const open = jest.spyOn(external, 'openExternal').mockImplementation();
  render(
    <MapPlace lat={41.5} lon={-87.25}>
      <Text>Hall Street</Text>
    </MapPlace>,
  );
  fireEvent.press(screen.getByText('Hall Street'));
  expect(open).toHaveBeenCalledWith(expect.stringContaining('=41.5,-87.25&'));
});

test('saves a signature only after one was drawn, by finger, keyboard or screen reader', () => {
  const onSave = jest.fn();
  const draw = jest.fn((callback: (base64: string) => void, _size: object) => callback('iVBOR'));
  const pad = createRef<SignatureView>();
  render(<SignatureView ref={pad} onSave={onSave} />);
  act(() => pad.current!.show(true));
  screen.UNSAFE_getByType(Svg).instance.toDataURL = draw;
  fireEvent(screen.getByTestId('signaturePad'), 'layout', { nativeEvent: { layout: { width: 400 } } });
  const sign = () => {
    const at = (locationX: number) => ({ nativeEvent: { locationX, locationY: 20 } });
    fireEvent(screen.getByTestId('signaturePad'), 'responderGrant', at(10));
    fireEvent(screen.getByTestId('signaturePad'), 'responderMove', at(90));
  };

  fireEvent.press(screen.getByText('Save'));
  expect(onSave).not.toHaveBeenCalled();

  sign();
  fireEvent.press(screen.getByText('Save'));
  expect(onSave.mock.calls).toEqual([[{ encoded: 'iVBOR' }]]);
  expect(draw.mock.calls[0]![1]).toEqual({ width: 200, height: 80 });

  fireEvent.press(screen.getByText('Reset'));
  fireEvent.press(screen.getByText('Save'));
  expect(onSave).toHaveBeenCalledTimes(1);
  const cross = () => screen.getByRole('button', { name: 'Digital Signature: Please sign here' });
  for (const signBy of [sign, () => fireEvent.press(cross()), () => fireEvent(cross(), 'accessibilityTap')]) {
    onSave.mockClear();
    fireEvent.press(screen.getByText('Reset'));
    signBy();
    fireEvent.press(screen.getByText('Save'));
    expect(onSave).toHaveBeenCalledTimes(1);
  }
});

test('shows initials when the photo can’t be loaded', () => {
  render(<Avatar photo="https://school.test/a.jpg" initials="AL" />);
  expect(screen.queryByText('AL')).toBeNull();
  act(() => screen.UNSAFE_getByType(Thumbnail).props.onError());
  expect(screen.getByText('AL')).toBeOnTheScreen();
  screen.rerender(<Avatar photo="https://school.test/b.jpg" initials="AL" />);
  expect(screen.queryByText('AL')).toBeNull();
});
