import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { ActionHandler, AppThunk, Slice } from '@/core/store/slice';
import type { Id } from '../facility/records';

/** A page that edits a record. Other staff may change the same record at the same time. */
export abstract class RecordEditor<PageSlice extends Slice, Form> extends AuthorizedScreen<PageSlice> {
  abstract entered: () => Form;
  /** The form's content when it was loaded or last saved. Undefined until the page has loaded. */
  protected known?: Form;
  /** The ID that a new record gets when it is saved. */
  protected savedId?: Id;

  protected readonly loaded: ActionHandler = {
    done: () => {
      this.known = this.entered();
    },
  };

  protected send(save: (known: Form, entered: Form) => AppThunk): void {
    this.sendEntered(save(this.known!, this.entered()));
  }

  /** Closes the page, unless the user has entered more while the record was being saved. */
  protected hasSaved(id: Id): void {
    this.savedId = id;
    this.known = this.sent as Form;
    if (this.isAllSent()) this.goBack();
  }
}
