import { useEffect, useRef } from 'react';
import { StoreManager } from '@/core/store/StoreManager';

/** Calls `run` when a lost connection is back, as long as the caller is mounted. */
export function useReconnection(run: () => void) {
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    const store = StoreManager.getStore();
    const isConnected = () => store.getState().session.isConnected;
    let before = isConnected();
    return store.subscribe(() => {
      const isBack = before === false && isConnected();
      before = isConnected();
      if (isBack) latest.current();
    });
  }, []);
}
