import { useEffect, useEffectEvent } from 'react';
import { AppConfig } from '@/core/AppConfig';
import { type CardReaderListeners, startCardReaders } from '@/platform/cardReaders';

/** Listens to card readers that are plugged into an iPhone, while the component is mounted. */
export function useCardReaders(listeners: Pick<CardReaderListeners, 'onDataReceived'> & Partial<CardReaderListeners>) {
  const onDataReceived = useEffectEvent(listeners.onDataReceived);
  const onConnected = useEffectEvent(() => listeners.onConnected?.());
  const onDisconnected = useEffectEvent(() => listeners.onDisconnected?.());
  useEffect(() => {
    if (AppConfig.IMAGII_DISABLED) return;
    return startCardReaders({ onDataReceived, onConnected, onDisconnected });
  }, []);
}
