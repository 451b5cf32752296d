type Answer = (error: unknown, result?: unknown) => void;

/** Stands in for the video-ad vendor's player, which is not part of this build. Accepts all calls and plays nothing. */
export const connatixPlayer = {
  setElementsConfig: (_config: string, onAnswer: Answer): void => onAnswer(null, true),
  listenForAllEvents: (_onFailure: Answer): void => {},
  stop: (_onFailure: Answer): void => {},
};
