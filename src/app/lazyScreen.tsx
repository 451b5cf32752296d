import type { NavigationProp } from '@react-navigation/native';
import { type ComponentType, useEffect, useState } from 'react';
import { NavigationService } from '@/core/navigation/NavigationService';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';

/** A module that exports one screen and nothing else. */
export type ScreenModule = Record<string, ComponentType<any>>;

/** A screen whose code comes when it first opens. In the browser it comes over the network, which can fail. */
export function lazyScreen(load: () => Promise<ScreenModule>): ComponentType<any> {
  let Screen: ComponentType<any> | undefined;
  // biome-ignore lint/correctness/noComponentHookFactories: called once a route
  return function LazyScreen(props: { navigation: NavigationProp<object> }) {
    const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
    useEffect(() => {
      if (Screen || state !== 'loading') return;
      load().then(
        module => {
          Screen = Object.values(module)[0];
          setState('loaded');
        },
        () => setState('failed'),
      );
    }, [state]);
    if (Screen) return <Screen {...props} />;
    const { type, index } = props.navigation.getState();
    const error = state === 'failed' ? { message: t('components.frame.noConnection') } : null;
    return (
      <ScreenFrame
        loading={{ isExecuting: state === 'loading', error }}
        onRetry={() => setState('loading')}
        onBack={type === 'stack' && index > 0 ? NavigationService.goBack : undefined}
      />
    );
  };
}
