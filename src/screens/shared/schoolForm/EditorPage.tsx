import type { ReactNode } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { ScreenFrame, type ScreenFrameProps } from '@/ui/components/frame/ScreenFrame';
import { showFormErrors } from '@/ui/components/inputs/showFormErrors';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Content, Footer } from '@/ui/kit';

interface EditorPageProps extends Omit<ScreenFrameProps, 'footer'> {
  saveText: string;
  isSaving?: boolean;
  /** The user has changed nothing since the last save. The save button is disabled. */
  isSaved?: boolean;
  /** Returns a message for each reason why the record can't be saved. */
  validate: () => string[];
  onSave: () => void;
  /** Left out until the record has loaded. */
  children?: ReactNode;
}

/** A page on which staff or a member edit a record. Its save button shows all problems at once. */
export const EditorPage = ({ saveText, isSaving, isSaved, validate, onSave, children, ...frame }: EditorPageProps) => {
  const save = () => {
    if (!showFormErrors(validate())) onSave();
  };
  return (
    <ScreenFrame
      {...frame}
      footer={
        <>
          {children && (
            <Footer withPadding>
              <LoadingButton full primary isLoading={isSaving} disabled={isSaved} onPress={save} style={{ flex: 1 }}>
                {saveText}
              </LoadingButton>
            </Footer>
          )}
          <AdsUnit />
        </>
      }
    >
      {children && <Content>{children}</Content>}
    </ScreenFrame>
  );
};
