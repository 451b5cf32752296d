import { AppConfig } from '@/core/AppConfig';
import { Thumbnail } from '@/ui/kit';

/** A member's picture, or the one that stands for none. */
export const Avatar = ({ source, size }: { source?: string | null; size: number }) => (
  <Thumbnail
    source={source || `${AppConfig.SITE_BASE}/Images/NoImage.png`}
    style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: '#EAEAEA' }}
  />
);
