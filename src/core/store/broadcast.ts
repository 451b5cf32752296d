import type { UnknownAction } from 'redux';

interface BroadcastAction<Data> extends UnknownAction {
  broadcast: string;
  data: Data;
}

/**
 * A piece of news: what one page tells the others along with its data, so that they show it at once and without a
 * connection too. Every open page that takes it sees for itself whether it is about what it shows.
 */
export function defineBroadcast<Data>(name: string, type = `news.${name}`) {
  return Object.assign((data: Data): BroadcastAction<Data> => ({ type, broadcast: name, data }), {
    /** The entry in the handlers of a slice that takes it. */
    handler: <State>(take: (state: State, data: Data) => State) => ({
      [type]: (state: State, { data }: BroadcastAction<Data>) => take(state, data),
    }),
  });
}
export type BroadcastData<Kind extends (data: any) => BroadcastAction<any>> = Parameters<Kind>[0];
