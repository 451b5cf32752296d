import { connectScreen } from '@/core/screens/connectScreen';
import { AddParticipantPage } from '../../sessions/addParticipant/AddParticipantPage';
import { addParticipantSlice } from '../../sessions/addParticipant/slice';

const reservationParticipants = addParticipantSlice('reservation');

class AddParticipant extends AddParticipantPage {
  protected readonly area = 'reservation';
  protected readonly slice = reservationParticipants;
}

export const AddParticipantScreen = connectScreen(reservationParticipants, AddParticipant);
