/*
 * Lists the team forms with the member's own responses, and lets the member fill in, edit or
 * delete a response. The app asks fillform for an address; that route checks that the responses
 * belong to the caller and stores a ticket in memory. The browser opens the address without
 * signing in: the GET page reads the ticket to show the text box, and the POST uses it up and
 * stores the response. Member and form thus come from the ticket, not from the page's input.
 */
import { randomUUID } from 'node:crypto';
import type { FormAddress, MemberForm, TeamFormsReply } from '../../src/screens/team/teamForms/actions';
import { asLongDate, db } from '../db';
import type { FormResponse } from '../db/records';
import { ApiError, type Context, escapeHtml, get, post, publicGet, publicPost, webPage } from '../router';
import { screenView } from '../screenView';
import { rightsOf } from './teamRights';

/** The forms of a team: the list in the app, and the web pages where members fill them in. */

const FORMS = [
  { id: 'contact', title: 'Emergency Contact', submittedTo: 'Campus Recreation', isRequired: true },
  { id: 'travel', title: 'Travel Plan', submittedTo: 'Captain', isRequired: false },
  { id: 'photos', title: 'Photo Release', submittedTo: '', isRequired: false },
];
/**
 * The key is a response's status, and -1 needs brackets because it is no plain property name.
 * Without a response, the list sends formStatus 0 and no text.
 */
const STATUS_TEXTS = { 1: 'Sent', 2: 'Approved', [-1]: 'Rejected' };

export const formOf = (id: unknown) => {
  const form = FORMS.find(one => one.id === id);
  if (!form) throw new ApiError(1, 'This form does not exist.');
  return form;
};

/** The caller's own response. The app sends the ID -1 if there is none. */
function ownResponse({ requireMember }: Context, id: unknown): FormResponse | undefined {
  const { id: memberId } = requireMember();
  if (String(id) === '-1') return undefined;
  const response = db.formResponses.get(String(id));
  if (response.memberId !== memberId) throw new ApiError(1, 'This response is not yours.');
  return response;
}

/** The form opens in a browser that isn't signed in. The ticket in the URL says who fills in which form. */
interface Ticket {
  memberId: string;
  formId: string;
  /**
   * The response being edited. Sending the page reuses its ID.
   */
  filled?: FormResponse;
  /**
   * Only its text is used, to prefill the page if nothing is being edited. What gets sent is
   * stored under a new ID.
   */
  source?: FormResponse;
}
const tickets = new Map<string, Ticket>();
const ticketOf = (id: unknown): Ticket => {
  const ticket = tickets.get(String(id));
  if (!ticket) throw new ApiError(1, 'This page is no longer valid. Please open the form in the app again.');
  return ticket;
};

const PATH = '/Forms/Fill.aspx';

export const teamForms = [
  post('/v3/views/mobile/teams/teamforms', context => {
    const member = context.requireMember();
    const team = db.teams.get(context.input.entityId);
    if (!rightsOf(context, team).isTeamMember) throw new ApiError(1, 'You are not on this team.');
    const responsesTo = (form: string) =>
      db.formResponses.where(
        ({ formId, teamId, memberId }) => formId === form && teamId === team.id && memberId === member.id,
      );
    const memberForms = FORMS.flatMap(form => {
      const responses = responsesTo(form.id);
      // A form without responses still needs a row, hence the list with one undefined. Two
      // responses to the travel plan and none to the others give 1 + 2 + 1 = 4 rows.
      return (responses.length > 0 ? responses : [undefined]).map(
        (response): MemberForm => ({
          formId: form.id,
          formTitle: form.title,
          submittedTo: form.submittedTo,
          isRequired: form.isRequired,
          logo: team.logo,
          id: response?.id ?? null,
          formStatus: response?.status ?? 0,
          statusDescription: response && STATUS_TEXTS[response.status],
          isLocked: !!response?.isLocked,
          lastUpdatedOn: response && asLongDate(response.updatedOn),
        }),
      );
    });
    return screenView<TeamFormsReply>(context, { teamFormsVm: { memberForms } });
  }),

  get('/v3/me/fillform', (context): FormAddress => {
    const { formId, filledFormId, sourceFormId } = context.input;
    const filled = ownResponse(context, filledFormId);
    if (filled?.isLocked) throw new ApiError(1, 'This form is locked for review.');
    const ticket = randomUUID();
    tickets.set(ticket, {
      memberId: context.requireMember().id,
      formId: formOf(formId).id,
      filled,
      source: ownResponse(context, sourceFormId),
    });
    return { url: `${context.origin}${PATH}?ticket=${ticket}` };
  }),
  get('/v3/me/deletememberformresponce', context => {
    const response = ownResponse(context, context.input.filledFormId);
    if (response?.isLocked) throw new ApiError(1, 'This form is locked for review.');
    if (response) db.formResponses.remove(response.id);
  }),

  publicGet(PATH, ({ input }) => {
    const { formId, filled, source } = ticketOf(input.ticket);
    // The form posts to the path without its query, so ticket and teamId travel on as hidden
    // fields. The address from fillform holds only the ticket; teamId has to be added when the
    // page is opened.
    const field = (name: string) => `<input type="hidden" name="${name}" value="${escapeHtml(String(input[name]))}">`;
    return webPage(
      formOf(formId).title,
      `<form method="post" action="${PATH}">${field('ticket')}${field('teamId')}` +
        `<textarea name="text" rows="6" cols="40">${escapeHtml((filled ?? source)?.text ?? '')}</textarea>` +
        '<button>Send</button></form>',
    );
  }),
  publicPost(PATH, ({ input }) => {
    const { memberId, formId, filled } = ticketOf(input.ticket);
    // A ticket is good for one sending. Loading the page doesn't use it up, so a reload works, but
    // sending the same page again ends in the error of ticketOf.
    tickets.delete(input.ticket);
    const { id: teamId } = db.teams.get(input.teamId);
    // An edited response goes in under its old ID. Its status starts at 1 again, even if the
    // earlier text was rejected.
    db.formResponses.add({
      id: filled?.id ?? randomUUID(),
      formId,
      teamId,
      memberId,
      text: String(input.text ?? ''),
      updatedOn: new Date(),
      status: 1,
    });
    return webPage(formOf(formId).title, '<p>Thank you. You can go back to the app.</p>');
  }),
];
