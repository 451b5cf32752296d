/** A refusal that the app shows to the member: thrown by a handler, sent as `{isDone: false, code, message}`. */
export class ApiError extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}
