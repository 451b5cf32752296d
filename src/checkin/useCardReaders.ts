import { useEffect, useEffectEvent } from 'react';
import { AppConfig } from '@/core/AppConfig';
import { type CardReaderListeners, startCardReaders } from '@/platform/cardReaders';

/** Hears the readers that are plugged into an iPhone, as long as the view is there. */
export function useCardReaders(listeners: Pick<CardReaderListeners, 'onDataReceived'> & Partial<CardReaderListeners>) {
  const onDataReceived = useEffectEvent(listeners.onDataReceived);
  const onConnected = useEffectEvent(() => listeners.onConnected?.());
  const onDisconnected = useEffectEvent(() => listeners.onDisconnected?.());
  useEffect(() => {
    if (AppConfig.IMAGII_DISABLED) return;
    return startCardReaders({ onDataReceived, onConnected, onDisconnected });
  }, []);
}
