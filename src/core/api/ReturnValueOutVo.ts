/** Says whether the member may go on, and if not, why. */
export interface ReturnValueOutVo {
  returnValue: boolean;
  code?: number;
  /** May be markup. */
  message?: string;
}
