import { t } from '@/i18n';

/** A web page that plays a video automatically, without access to the app. Links in it may open a new window. */
export const VideoPage = ({ url }: { url: string }) => (
  <iframe
    title={t('components.app.adsRewardedVideoNote.watchVideo')}
    src={url}
    allow="autoplay; fullscreen"
    sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
    style={{ border: 0, width: '100%', height: '100%' }}
  />
);
