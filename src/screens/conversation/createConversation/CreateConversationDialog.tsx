import { Modal } from '@/ui/kit';
import { CreateConversation } from './CreateConversation';

interface CreateConversationDialogProps {
  isVisible: boolean;
  onRequestClose: () => void;
}

/** Lets the user select members for a new conversation. Each time it opens, nobody is selected. */
export const CreateConversationDialog = ({ isVisible, onRequestClose }: CreateConversationDialogProps) => (
  <Modal visible={isVisible} animationType="slide" onRequestClose={onRequestClose}>
    {isVisible && <CreateConversation onRequestClose={onRequestClose} />}
  </Modal>
);
