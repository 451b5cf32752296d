import { useEffect, useRef } from 'react';
import { AppConfig } from '@/core/AppConfig';
import { NOTIFIED_VERSION_STORAGE_KEY } from '@/core/AppValues';
import { mountHost } from '@/core/prompts';
import { StorageEngine } from '@/core/storage/StorageEngine';
import { isVersionNewerThan } from '@/core/utils';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { CommonModal } from '../components/dialog/CommonModal';
import { PromptNote } from './PromptNote';

const announced = StorageEngine(NOTIFIED_VERSION_STORAGE_KEY);

/** Returns true if a version is newer than the running one and the last announced one. Then stores it as announced. */
async function rememberIfNew(version: string): Promise<boolean> {
  if (!isVersionNewerThan(version, AppConfig.APP_CLIENT_VERSION)) return false;
  const last = await announced.load();
  if (typeof last === 'string' && !isVersionNewerThan(version, last)) return false;
  await announced.save(version);
  return true;
}

/** Tells the user once about each new version of the app. Mounted once for the whole app. */
export function CommonUpgradeModal() {
  const modal = useRef<CommonModal>(null);
  useEffect(
    () =>
      mountHost('upgrade', {
        checkIfNeedUpgrade: async (version, downloadLink) => {
          const isNew = await rememberIfNew(version).catch(() => false);
          if (!isNew) return;
          modal.current?.show({
            body: <PromptNote text={t('components.ui.commonUpgradeModal.UpgradeNote', { version })} />,
            showCancelButton: true,
            confirmButtonText: t('components.ui.commonUpgradeModal.Upgrade'),
            onConfirmButtonPress: () => openExternal(downloadLink),
          });
        },
      }),
    [],
  );
  return <CommonModal ref={modal} />;
}
