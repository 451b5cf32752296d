import { useCallback, useEffect, useRef, useState } from 'react';
import { Alert, AppState, Platform, ScrollView } from 'react-native';
import { type AlertRequest, mountHost } from '@/core/prompts';
import { Button, H3, Text } from '@/ui/kit';
import { Dialog } from './Dialog';

/** Two buttons with texts up to this length stand side by side. */
const SHORT = 14;

/** iOS opens no second modal window beside a dialog's, but shows its own alert above it, until somebody answers. */
const isShownBySystem = () => Platform.OS === 'ios';

const saysTheSame = (next: AlertRequest) => (one: AlertRequest) =>
  one.title === next.title && one.message === next.message;

/** A question has its cancelling button first; a list of choices ends with it. */
const inOrder = (buttons: AlertRequest['buttons']) =>
  buttons.length === 2 && buttons[1]!.style === 'cancel' ? [...buttons].reverse() : buttons;

/** Shows the app's alerts one after the other, the same on phones and in the browser. */
export function AlertHost() {
  const [requests, setRequests] = useState<AlertRequest[]>([]);
  const [request] = requests;
  /** The one that the system shows: it stays until somebody answers. */
  const asked = useRef<AlertRequest>(undefined);
  useEffect(() => {
    const show = (next: AlertRequest) =>
      setRequests(waiting => (waiting.some(saysTheSame(next)) ? waiting : [...waiting, next]));
    const close = (title: string) =>
      setRequests(waiting => waiting.filter(one => one.title !== title || one === asked.current));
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
    const ask = () => {
      asked.current = request;
      Alert.alert(request.title ?? '', request.message, buttons);
    };
    if (AppState.currentState !== 'background') return ask();
    // In the background iOS would never show it, and the questions behind it would wait for ever.
    const waiting = AppState.addEventListener('change', state => {
      if (state !== 'active') return;
      waiting.remove();
      ask();
    });
    return () => waiting.remove();
  }, [request, press]);

  if (!request || isShownBySystem()) return null;
  const { title, message, buttons, cancelable } = request;
  const isStacked = buttons.length > 2 || buttons.some(({ text }) => text.length > SHORT);
  /** What changes nothing is what Back and Escape choose. */
  const harmless = buttons.find(({ style }) => style === 'cancel') ?? buttons.find(({ onPress }) => !onPress);
  return (
    <Dialog
      visible
      closeWhenTapOutside={cancelable}
      tapOutsideCloseCallBack={() => (harmless || cancelable) && press(harmless?.onPress)}
    >
      {/* The next question has buttons of its own: a second tap on "Yes" answers it as little as what lies beneath. */}
      <ScrollView key={`${title} ${message}`} style={{ flexGrow: 0 }}>
        <Dialog.Body style={{ padding: 20, gap: 8 }}>
          {title ? <H3>{title}</H3> : null}
          {message ? <Text style={{ lineHeight: 21 }}>{message}</Text> : null}
        </Dialog.Body>
        <Dialog.Footer style={isStacked && { flexDirection: 'column' }}>
          {inOrder(buttons).map(({ text, style, onPress }, place) => (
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
