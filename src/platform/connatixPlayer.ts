type Answer = (error: unknown, result?: unknown) => void;

/** The video-ad vendor's player, which is no part of this build: it takes everything and plays nothing. */
export const connatixPlayer = {
  setElementsConfig: (_config: string, onAnswer: Answer): void => onAnswer(null, true),
  listenForAllEvents: (_onFailure: Answer): void => {},
  stop: (_onFailure: Answer): void => {},
};
