/** The server's decision: may the member continue, and if not, why? */
export interface ReturnValueOutVo {
  returnValue: boolean;
  code?: number;
  /** May be markup. */
  message?: string;
}
