import { useCallback, useEffect, useRef, useState } from 'react';
import { Alert, AppState, Platform, ScrollView } from 'react-native';
import { type AlertRequest, mountHost } from '@/core/prompts';
import { Button, H3, Text } from '@/ui/kit';
import { Dialog } from './Dialog';

/** Two buttons are side by side if their texts are at most this long. */
const SHORT = 14;

/** iOS can't open a second `Modal` beside an open one, but it shows its own alerts above everything. */
const isShownBySystem = () => Platform.OS === 'ios';

const isSameAlert = (next: AlertRequest) => (one: AlertRequest) =>
  one.title === next.title && one.message === next.message;

/** A question with two buttons begins with the cancel button. A list of choices ends with it. */
const orderButtons = (buttons: AlertRequest['buttons']) =>
  buttons.length === 2 && buttons[1]!.style === 'cancel' ? [...buttons].reverse() : buttons;

/** Shows the app's alerts one after another. On iOS the system shows them. */
export function AlertHost() {
  const [requests, setRequests] = useState<AlertRequest[]>([]);
  const [request] = requests;
  /** The alert that iOS shows now. Only the user can close it. */
  const systemAlert = useRef<AlertRequest>(undefined);
  useEffect(() => {
    const show = (next: AlertRequest) =>
      setRequests(waiting => (waiting.some(isSameAlert(next)) ? waiting : [...waiting, next]));
    const close = (title: string) =>
      setRequests(waiting => waiting.filter(one => one.title !== title || one === systemAlert.current));
    return mountHost('alert', { show, close });
  }, []);

  const press = useCallback(
    (onPress?: () => void) => {
      setRequests(waiting => waiting.filter(one => one !== request));
      onPress?.();
    },
    [request],
  );
  useEffect(() => {
    if (!request || !isShownBySystem()) return;
    const buttons = request.buttons.map(button => ({ ...button, onPress: () => press(button.onPress) }));
    const showSystemAlert = () => {
      systemAlert.current = request;
      Alert.alert(request.title ?? '', request.message, buttons);
    };
    if (AppState.currentState !== 'background') return showSystemAlert();
    // In the background iOS would never show the alert, and the alerts behind it would wait for ever.
    const waiting = AppState.addEventListener('change', state => {
      if (state !== 'active') return;
      waiting.remove();
      showSystemAlert();
    });
    return () => waiting.remove();
  }, [request, press]);

  if (!request || isShownBySystem()) return null;
  const { title, message, buttons, cancelable } = request;
  const isStacked = buttons.length > 2 || buttons.some(({ text }) => text.length > SHORT);
  /** Back and Escape choose this button, because it changes nothing. */
  const harmless = buttons.find(({ style }) => style === 'cancel') ?? buttons.find(({ onPress }) => !onPress);
  return (
    <Dialog
      visible
      closeWhenTapOutside={cancelable}
      tapOutsideCloseCallBack={() => (harmless || cancelable) && press(harmless?.onPress)}
    >
      {/* With a new key the next alert gets new buttons, so that the second half of a double tap on "Yes" doesn't
          answer it. */}
      <ScrollView key={`${title} ${message}`} style={{ flexGrow: 0 }}>
        <Dialog.Body style={{ padding: 20, gap: 8 }}>
          {title ? <H3>{title}</H3> : null}
          {message ? <Text style={{ lineHeight: 21 }}>{message}</Text> : null}
        </Dialog.Body>
        <Dialog.Footer style={isStacked && { flexDirection: 'column' }}>
          {orderButtons(buttons).map(({ text, style, onPress }, place) => (
            <Button
              key={place}
              full
              light={style === 'cancel'}
              danger={style === 'destructive'}
              style={!isStacked && { flex: 1 }}
              onPress={() => press(onPress)}
            >
              {text}
            </Button>
          ))}
        </Dialog.Footer>
      </ScrollView>
    </Dialog>
  );
}
