import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { ActionHandler, AppThunk, Slice } from '@/core/store/slice';
import type { Id } from '../facility/records';

/** Edits a record of which others of the staff may change something at the same time. */
export abstract class RecordEditor<PageSlice extends Slice, Form> extends AuthorizedScreen<PageSlice> {
  abstract entered: () => Form;
  /** What stood in the form when it was loaded or last saved; nothing until the page has heard of its load. */
  protected known?: Form;
  /** A new record has its id once it is saved. */
  protected savedId?: Id;

  protected readonly loaded: ActionHandler = {
    done: () => {
      this.known = this.entered();
    },
  };

  protected send(save: (known: Form, entered: Form) => AppThunk): void {
    this.sendEntered(save(this.known!, this.entered()));
  }

  /** What was entered while the save ran keeps the page open. */
  protected hasSaved(id: Id): void {
    this.savedId = id;
    this.known = this.sent as Form;
    if (this.isAllSent()) this.goBack();
  }
}
