/** A page that plays a video by itself, shut off from the app. What a tap leads to opens in a window of its own. */
export const VideoPage = ({ url }: { url: string }) => (
  <iframe
    title=" "
    src={url}
    allow="autoplay; fullscreen"
    sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
    style={{ border: 0, width: '100%', height: '100%' }}
  />
);
