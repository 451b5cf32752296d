// @ts-expect-error The package brings no types.
export const loadHubClient = () => import('signalr-no-jquery');
