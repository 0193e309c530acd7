import { api } from '@/data/api';
import { hadNoConnection } from '@/data/connection/failure';
import { currentSession, type Session, SessionEnded } from '@/data/session';
import { createState } from '@/data/state';
import { attachmentPayload, removeSupportDraft, type SupportDraft, saveSupportDraft } from './draft-store';

/**
 * Whether requests are in flight. It is shared by all screens, so that nothing is deleted or sent twice
 * meanwhile. Each finished run raises `runs`, which makes the screens read their lists again.
 */
export const supportDelivery = createState({ isBusy: false, runs: 0 });

/** Runs `work`, unless requests are in flight already. */
export async function whileDelivering(work: () => Promise<void>): Promise<void> {
  if (supportDelivery.get().isBusy) return;
  supportDelivery.set({ isBusy: true });
  try {
    await work();
  } finally {
    supportDelivery.set(({ runs }) => ({ isBusy: false, runs: runs + 1 }));
  }
}

/** Sends the drafts one by one. A refused one doesn't stop the others. Returns the first failure. */
export async function sendDrafts(userId: string, drafts: SupportDraft[]): Promise<unknown> {
  const session = currentSession();
  let firstFailure: unknown;
  for (const draft of drafts) {
    try {
      await sendDraft(session, userId, draft);
    } catch (error) {
      console.error('Support draft send failed', error);
      firstFailure ??= error;
      if (session.hasEnded || hadNoConnection(error)) break;
    }
  }
  return firstFailure;
}

/** Stores its progress after each step, so that another try continues there. */
async function sendDraft(session: Session, userId: string, draft: SupportDraft): Promise<void> {
  const { clientOperationId } = draft;
  let noted = draft;
  const note = async (progress: Partial<SupportDraft>) => {
    noted = await saveSupportDraft(userId, { ...noted, ...progress });
  };
  const call = <T>(work: () => Promise<T>): Promise<T> => {
    if (session.hasEnded) throw new SessionEnded();
    return session.untilEnd(work());
  };

  const { serverTicketId } = draft;
  let ticket = serverTicketId ? await call(() => api.getSupportTicket(serverTicketId)) : null;
  if (!ticket?.id) {
    ticket = await call(() =>
      api.createSupportTicket(requestOf(draft), { idempotencyKey: clientOperationId }),
    );
    await note({ serverTicketId: ticket.id });
  }
  const ticketId = ticket.id;
  for (const attachment of draft.attachments) {
    const uploaded = noted.uploadedAttachmentUris ?? [];
    if (uploaded.includes(attachment.uri)) continue;
    const payload = await attachmentPayload(attachment);
    const idempotencyKey = `${clientOperationId}:${attachment.uri}`;
    await call(() => api.uploadSupportAttachment(ticketId, payload, { idempotencyKey }));
    await note({ uploadedAttachmentUris: [...uploaded, attachment.uri] });
  }
  await removeSupportDraft(userId, draft.id);
}

const requestOf = (draft: SupportDraft) => ({
  subject: draft.subject,
  description: draft.description,
  workspaceId: draft.workspaceId || null,
  includeDeviceInfo: draft.includeDeviceInfo,
  deviceInfo: draft.deviceInfo ?? null,
  // Drafts are only saved with the user's consent.
  consent: true,
  clientOperationId: draft.clientOperationId,
});
