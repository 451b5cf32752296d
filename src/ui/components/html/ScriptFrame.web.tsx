import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { ScriptFrameProps } from './ScriptFrame';

/** A page that needs scripts, such as a check that the user is human. */
export function ScriptFrame({ url, onMessage, label, style }: ScriptFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    const receive = ({ source, origin, data }: MessageEvent) => {
      const isOwn = source === frame.current?.contentWindow && origin === window.location.origin;
      if (isOwn && typeof data === 'string') onMessage(data);
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, [onMessage]);
  return (
    <View style={[{ flex: 1 }, style]}>
      <iframe ref={frame} title={label} src={url} style={{ border: 0, width: '100%', height: '100%' }} />
    </View>
  );
}
