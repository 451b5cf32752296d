import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { ScriptFrameProps } from './ScriptFrame';

const BRIDGE = `<script>window.ReactNativeWebView={postMessage:function(text){parent.postMessage(String(text),'*')}}</script>`;

/** A page that works by a script, such as a check that a person is at the device. It can't reach out of its frame. */
export function ScriptFrame({ html, onMessage, label, style }: ScriptFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    const receive = ({ source, data }: MessageEvent) => {
      if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data);
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, [onMessage]);
  return (
    <View style={[{ flex: 1 }, style]}>
      <iframe
        ref={frame}
        title={label}
        srcDoc={BRIDGE + html}
        sandbox="allow-scripts allow-forms allow-popups"
        style={{ border: 0, width: '100%', height: '100%' }}
      />
    </View>
  );
}
