import type { UnknownAction } from 'redux';

interface BroadcastAction<Data> extends UnknownAction {
  broadcast: string;
  data: Data;
}

/**
 * Defines an action that reaches all open pages, so that they show a change at once, also without a connection. Each
 * page checks whether the change is about something that it shows.
 */
export function defineBroadcast<Data>(name: string, type = `broadcast.${name}`) {
  return Object.assign((data: Data): BroadcastAction<Data> => ({ type, broadcast: name, data }), {
    /** For the `handlers` of a slice that reacts to this action. */
    handler: <State>(reducer: (state: State, data: Data) => State) => ({
      [type]: (state: State, { data }: BroadcastAction<Data>) => reducer(state, data),
    }),
  });
}
export type BroadcastData<Kind extends (data: any) => BroadcastAction<any>> = Parameters<Kind>[0];
