import { NativeEventEmitter, NativeModules, Platform } from 'react-native';

export interface CardReaderListeners {
  onDataReceived: (data: string) => void;
  onConnected: () => void;
  onDisconnected: () => void;
}

/** Card readers that can be plugged into an iPhone. Each one needs a native module. */
const READERS = [
  { name: 'QVRIMagii', events: 'iMag' },
  { name: 'QVRVP3300', events: 'vp3300' },
];

const modules = () =>
  Platform.OS === 'ios'
    ? READERS.filter(({ name }) => NativeModules[name]).map(reader => ({
        ...reader,
        module: NativeModules[reader.name],
      }))
    : [];

function stop(): void {
  for (const { module, events } of modules()) {
    const emitter = new NativeEventEmitter(module);
    for (const event of ['DidReceiveData', 'DidConnect', 'DidDisconnect']) {
      emitter.removeAllListeners(`${events}${event}Notification`);
    }
    module.DestoryReader();
  }
}

/** Starts the readers. Only the newest caller gets their data. The returned function stops them. */
export function startCardReaders({ onDataReceived, onConnected, onDisconnected }: CardReaderListeners): () => void {
  stop();
  for (const { module, events } of modules()) {
    const emitter = new NativeEventEmitter<Record<string, [string]>>(module);
    emitter.addListener(`${events}DidReceiveDataNotification`, onDataReceived);
    emitter.addListener(`${events}DidConnectNotification`, onConnected);
    emitter.addListener(`${events}DidDisconnectNotification`, onDisconnected);
    module.InitReader();
  }
  return stop;
}
