import { Modal } from '@/ui/kit';
import { CreateConversation } from './CreateConversation';

interface CreateConversationDialogProps {
  isVisible: boolean;
  onRequestClose: () => void;
}

/** The page on which a member picks whom to talk to, over the page that opened it. It begins anew every time. */
export const CreateConversationDialog = ({ isVisible, onRequestClose }: CreateConversationDialogProps) => (
  <Modal visible={isVisible} animationType="slide" onRequestClose={onRequestClose}>
    {isVisible && <CreateConversation onRequestClose={onRequestClose} />}
  </Modal>
);
