import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { invalidatePages } from '@/core/store/autoRefetch';
import { LoadingIndicator } from '../progress/LoadingIndicator';
import { AutoHeightWebView } from './AutoHeightWebView';
import type { AutoHeightWebViewProps } from './page';

interface WebPageProps extends Pick<AutoHeightWebViewProps, 'ref' | 'onNavigationStateChange' | 'onFail'> {
  uri: string;
}

/** A web page that fills the room it is given, and scrolls inside it. */
export function WebPage({ uri, ...view }: WebPageProps) {
  const [height, setHeight] = useState(0);
  const [isLoading, setLoading] = useState(true);
  // The user may have paid or changed something on the site, so the app's data may be stale.
  useEffect(() => () => invalidatePages(), []);
  return (
    <View
      style={{ flex: 1, overflow: 'hidden' }}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height || height)}
    >
      {height > 0 && (
        <AutoHeightWebView
          source={{ uri }}
          autoHeight={false}
          defaultHeight={height}
          scrollEnabled
          onLoadEnd={() => setLoading(false)}
          {...view}
        />
      )}
      {isLoading && <LoadingIndicator />}
    </View>
  );
}
