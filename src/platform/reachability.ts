import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

// Don't send test requests to find out whether the internet works. Only the device's own report counts.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** Null means unknown, as right after the start, and doesn't count as a lost connection. */
const isConnected = (state: NetInfoState) => state.isConnected !== false;

/** Whether the device has a network. */
export const reachability = {
  fetch: async (): Promise<boolean> => isConnected(await NetInfo.fetch()),
  /** Calls `listener` with the current value, and again after every change. The returned function ends this. */
  subscribe: (listener: (isConnected: boolean) => void): (() => void) =>
    NetInfo.addEventListener(state => listener(isConnected(state))),
};
