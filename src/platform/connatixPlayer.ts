type Answer = (error: unknown, result?: unknown) => void;

/**
 * The player for one vendor's video ads. The settings `SHOW_VIDEO_ADS_IN_APP` and `AD_UNITS` switch it on, if the server
 * sends a video address of this vendor. A real player plays the ads that belong to the `playerId` in its configuration.
 * It does so in a view of its own: put that view into `ads/video/CNXVideo.tsx`.
 *
 * This stands in for the vendor's package. It accepts all calls and plays nothing.
 */
export const connatixPlayer = {
  setElementsConfig: (_config: string, onAnswer: Answer): void => onAnswer(null, true),
  listenForAllEvents: (_onFailure: Answer): void => {},
  stop: (_onFailure: Answer): void => {},
};
