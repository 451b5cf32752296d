/** The server's word on whether the member may go ahead; where not, why. */
export interface ReturnValueOutVo {
  returnValue: boolean;
  code?: number;
  /** May be markup. */
  message?: string;
}
