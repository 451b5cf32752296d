import { useEffect, useState } from 'react';
import { Alert, Platform, ScrollView } from 'react-native';
import { type AlertRequest, mountHost } from '@/core/prompts';
import { Button, H3, Text } from '@/ui/kit';
import { Dialog } from './Dialog';

/** Two buttons with texts up to this length stand side by side. */
const SHORT = 14;

const saysTheSame = (next: AlertRequest) => (one: AlertRequest) =>
  one.title === next.title && one.message === next.message;

/** Shows the app's alerts one after the other, the same on phones and in the browser. */
export function AlertHost() {
  const [requests, setRequests] = useState<AlertRequest[]>([]);
  const [request] = requests;
  useEffect(() => {
    const show = (next: AlertRequest) => {
      // iOS opens no second modal window beside a dialog's, but shows its own alert above it.
      if (Platform.OS === 'ios') Alert.alert(next.title ?? '', next.message, next.buttons);
      else setRequests(waiting => (waiting.some(saysTheSame(next)) ? waiting : [...waiting, next]));
    };
    const close = (title: string) => setRequests(waiting => waiting.filter(one => one.title !== title));
    return mountHost('alert', { show, close });
  }, []);

  if (!request) return null;
  const { title, message, buttons, cancelable } = request;
  const isStacked = buttons.length > 2 || buttons.some(({ text }) => text.length > SHORT);
  const close = () => setRequests(waiting => waiting.filter(one => one !== request));
  const press = (onPress?: () => void) => {
    close();
    onPress?.();
  };
  return (
    <Dialog visible closeWhenTapOutside={cancelable} tapOutsideCloseCallBack={cancelable ? close : undefined}>
      <ScrollView style={{ flexGrow: 0 }}>
        <Dialog.Body style={{ padding: 20, gap: 8 }}>
          {title ? <H3>{title}</H3> : null}
          {message ? <Text style={{ lineHeight: 21 }}>{message}</Text> : null}
        </Dialog.Body>
        <Dialog.Footer style={isStacked && { flexDirection: 'column' }}>
          {buttons.map(({ text, style, onPress }, place) => (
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
