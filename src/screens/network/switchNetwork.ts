export const SWITCH_NETWORK = 'screens.network.myNetworks.switchNetwork';

/** Makes the whole app show another school; which of its homes, the school decides. */
export const switchNetwork = (networkId: string, name?: string) => ({ type: SWITCH_NETWORK, networkId, name });
