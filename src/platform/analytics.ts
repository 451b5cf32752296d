export interface Analytics {
  init(): void;
  screenView(userId: string, screenName: string, dimensions: Record<string, string>): void;
}

/** This build has no analytics vendor, so screen views are not counted. A vendor's driver goes here. */
export const analytics: Analytics = {
  init() {},
  screenView() {},
};
