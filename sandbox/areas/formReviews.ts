import { randomUUID } from 'node:crypto';
import type { FormPage } from '../../src/screens/me/pendingRequests/actions';
import { db, hierarchyOf, isCaptain, nameOf } from '../db';
import type { FormResponse } from '../db/records';
import { ApiError, type Context, escapeHtml, post, publicGet, publicPost, webPage } from '../router';
import { formOf } from './teamForms';

/** The reviews of forms that players have sent. The team's captain or the school's staff reviews them. */

const SENT = 1;
const ignored = new Set<string>();

function isReviewer(context: Context, { formId, teamId }: FormResponse): boolean {
  const { submittedTo } = formOf(formId);
  if (submittedTo === 'Captain') return isCaptain(context.requireMember().id, teamId);
  return !!submittedTo && context.isStaff(hierarchyOf(db.teams.get(teamId)).network.id);
}

export const responsesToReview = (context: Context) =>
  db.formResponses.where(
    response => response.status === SENT && !ignored.has(response.id) && isReviewer(context, response),
  );

function reviewedResponse(context: Context): FormResponse {
  const response = db.formResponses.get(context.input.id);
  if (!isReviewer(context, response)) throw new ApiError(1, 'This form is not yours to review.');
  return response;
}

/** The review opens in a browser that isn't signed in. The ticket in the URL gives access to the form. */
const tickets = new Map<string, FormResponse>();
const responseOf = ({ input }: Context) => {
  const response = tickets.get(String(input.ticket));
  if (!response) throw new ApiError(1, 'This page is no longer valid. Please open the review in the app again.');
  return response;
};

const PATH = '/Forms/Review.aspx';

export const formReviews = [
  post('/v3/me/reviewformrequest', (context): FormPage => {
    const ticket = randomUUID();
    tickets.set(ticket, reviewedResponse(context));
    return { url: `${context.origin}${PATH}?ticket=${ticket}` };
  }),
  post('/v3/me/ignoreformrequest', context => void ignored.add(reviewedResponse(context).id)),

  publicGet(PATH, context => {
    const { formId, memberId, text } = responseOf(context);
    const ticket = escapeHtml(String(context.input.ticket));
    return webPage(
      formOf(formId).title,
      `<p>${escapeHtml(nameOf(db.members.get(memberId)))}: ${escapeHtml(text)}</p>` +
        `<form method="post" action="${PATH}"><input type="hidden" name="ticket" value="${ticket}">` +
        '<button name="approve" value="yes">Approve</button><button name="approve" value="no">Reject</button></form>',
    );
  }),
  publicPost(PATH, context => {
    const response = responseOf(context);
    Object.assign(response, { status: context.input.approve === 'yes' ? 2 : -1, isLocked: false });
    return webPage(formOf(response.formId).title, '<p>Thank you. You can go back to the app.</p>');
  }),
];
