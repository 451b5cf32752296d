/** Counts which pages the users open. No setting switches this on: a real service counts as soon as it is here. */
export interface Analytics {
  /** Called when the splash page opens. That can happen several times while the app runs. */
  init(): void;
  /**
   * Called for each visit to a page or to one of its tabs. `screenName` is the type of the action that has loaded the
   * page, for example "screens.fitness.default.loadScreenViewSuccess". The dimensions describe the user and the page, for
   * example `age` and `sport`.
   */
  screenView(userId: string, screenName: string, dimensions: Record<string, string>): void;
}

/** Stands in for a vendor's package, and counts nothing. */
export const analytics: Analytics = {
  init() {},
  screenView() {},
};
