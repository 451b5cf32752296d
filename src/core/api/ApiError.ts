/** What every failed server call gives: code 1 for transport failures, otherwise one of `CODES`, and the server's further fields. */
export interface ApiError {
  code: number;
  message: string;
  [field: string]: any;
}
