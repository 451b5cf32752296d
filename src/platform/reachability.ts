import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

// Asks no server whether the internet is there: only the device's own report counts here.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** Unknown, as right after the start, is no report of a lost connection. */
const isConnected = (state: NetInfoState) => state.isConnected !== false;

/** Whether the device has a network. */
export const reachability = {
  fetch: async (): Promise<boolean> => isConnected(await NetInfo.fetch()),
  /** Tells the listener of every change; the returned function ends that. */
  subscribe: (listener: (isConnected: boolean) => void): (() => void) =>
    NetInfo.addEventListener(state => listener(isConnected(state))),
};
