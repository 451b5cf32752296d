import dayjs from 'dayjs';

/** A report from a member's device about stored calls that it can't send. */
export interface OfflineProblemReport {
  id: number;
  memberId: string;
  memberEmail: string;
  reportDate: string;
  /** The game that the report is about. */
  entityId: string;
  entityType: number | string;
  /** All pending calls of the device, as JSON text. */
  pendingTaskJson: string;
}

const GAME_TYPES: Record<string, string> = { 0: 'Regular Game', 1: 'Playoff Game' };
export const reportedGameType = (type: unknown) => GAME_TYPES[`${type}`] ?? '';

export const asReportTime = (date?: string) => (date ? dayjs(date).format('MM/DD/YYYY HH:mm:ss A') : '');
