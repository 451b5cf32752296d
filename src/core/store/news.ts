import type { UnknownAction } from 'redux';

interface NewsAction<Data> extends UnknownAction {
  news: string;
  data: Data;
}

/**
 * A piece of news: what one page tells the others along with its data, so that they show it at once and without a
 * connection too. Every open page that takes it sees for itself whether it is about what it shows.
 */
export function news<Data>(name: string, type = `news.${name}`) {
  return Object.assign((data: Data): NewsAction<Data> => ({ type, news: name, data }), {
    /** The entry in the handlers of a slice that takes it. */
    heard: <State>(take: (state: State, data: Data) => State) => ({
      [type]: (state: State, { data }: NewsAction<Data>) => take(state, data),
    }),
  });
}
export type NewsOf<Kind extends (data: any) => NewsAction<any>> = Parameters<Kind>[0];
