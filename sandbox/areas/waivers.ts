/*
 * Lists the waivers that a member still has to sign and records the signing. What is open comes
 * from unsignedWaiversOf, and the texts come from WAIVERS by the waiver's name. The school waiver
 * has a prompt of its own, while the others are listed together. Both views hand out an id from
 * idOf, which the signing route needs to find the waiver again.
 */
import type { WaiverPromptView, WaiverRequest, WaiverRequestsView } from '../../src/screens/me/signWaiver/service';
import { db } from '../db';
import { ApiError, post } from '../router';
import { SCHOOL_WAIVER, screenView, unsignedWaiversOf } from '../screenView';

/** The waivers that new members of a school sign. */
const WAIVERS: Record<string, { statement: string; content: string; needsSignature: boolean; questions: string[] }> = {
  participation: {
    statement: '<b>Sports can hurt.</b> Read this before you play.',
    content:
      '<p>I take part at my own risk, and I have told the staff about anything that keeps me from playing safely.</p>' +
      '<p>I follow the rules of the facilities and the decisions of the officials.</p>',
    needsSignature: true,
    questions: ['Who should we call in an emergency?', 'Is there anything we should know about your health?'],
  },
  photos: {
    statement: 'We take pictures at some games.',
    content: '<p>The school may show pictures of games that I am in.</p>',
    needsSignature: false,
    questions: [],
  },
  [SCHOOL_WAIVER]: {
    statement: '<b>Welcome!</b> One signature and you are in.',
    content: '<p>I follow the rules of the recreation center.</p>',
    needsSignature: true,
    questions: [],
  },
};

/**
 * The same waiver can be open in two schools, so its name alone isn't enough. The photos waiver of
 * a network with the id n1 gets the id n1-photos.
 */
const idOf = ({ membership, waiver }: ReturnType<typeof unsignedWaiversOf>[number]) =>
  `${membership.networkId}-${waiver}`;

export const waivers = [
  post('/v3/views/mobile/me/waiverrequests', context => {
    // The school waiver is left out here because getsignwaiverprompt shows it.
    const open = unsignedWaiversOf(context.requireMember()).filter(({ waiver }) => waiver !== SCHOOL_WAIVER);
    const signWaiverRequestsVm = open.map((one): WaiverRequest => {
      // Every waiver name in a membership needs an entry in WAIVERS. The exclamation mark only
      // quiets the type checker, and a name without an entry would throw here.
      const { statement, content, needsSignature, questions } = WAIVERS[one.waiver]!;
      return {
        id: idOf(one),
        waiverRequestFrom: db.networks.get(one.membership.networkId).name,
        waiverForOption: 'network',
        statement,
        content,
        requireDigitalSignature: needsSignature,
        questions,
      };
    });
    return screenView<WaiverRequestsView>(context, { signWaiverRequestsVm });
  }),

  post('/v3/views/mobile/me/getsignwaiverprompt', context => {
    // Shows one school waiver at a time. If two schools wait for one, the second appears once the
    // first is signed.
    const open = unsignedWaiversOf(context.requireMember()).find(({ waiver }) => waiver === SCHOOL_WAIVER);
    if (!open) throw new ApiError(1, 'There is nothing to sign.');
    const { statement, content, needsSignature, questions } = WAIVERS[SCHOOL_WAIVER]!;
    return screenView<WaiverPromptView>(context, {
      waiverViewVo: {
        waiverRequestId: idOf(open),
        waiver: { statement, content },
        showDigitalSignature: needsSignature,
        waiverQuestions: questions,
      },
    });
  }),

  post('/v3/me/signwaiver', ({ input, requireMember }) => {
    // The search covers only the member's own open waivers, so an id that belongs to someone
    // else's finds nothing.
    const signed = unsignedWaiversOf(requireMember()).find(one => idOf(one) === input.waiverRequestId);
    // A waiver that was signed already is no longer open, so sending the form twice ends here
    // without an error.
    if (!signed) return;
    // Waivers such as photos need no signature and pass without one.
    if (WAIVERS[signed.waiver]!.needsSignature && !input.digitalSignatureBase64) {
      throw new ApiError(1, 'A signature is needed.');
    }
    const { membership, waiver } = signed;
    // Signing means taking the name off the membership's list. The membership's other open waivers
    // stay.
    membership.unsignedWaivers = membership.unsignedWaivers?.filter(one => one !== waiver);
  }),
];
