export interface AnnouncementVO {
  id: number;
  annType: number;
  posterImage?: string | null;
  posterName: string;
  annTitle?: string | null;
  /** Markup. */
  annDetail?: string | null;
  /** The date as the server writes it for display. */
  dateStr: string;
}

export interface AnnouncementsView {
  announcementsHomeVm: { announcementsList: AnnouncementVO[] | null };
}
