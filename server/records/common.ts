import type { Viewer } from '../rules/viewer.ts';
import type { Content, LinkedContent, Review } from '../store/types.ts';

export function commonKeys(viewer: Viewer, record: Content) {
  const workspace = viewer.data.workspaces.get(record.workspaceId);
  const owner = viewer.person(record.ownerId);
  const access = viewer.access(record);
  return {
    _id: record.id,
    id: record.id,
    __v: record.revision,
    createdAt: record.createdAt,
    updatedAt: record.updatedAt,
    workspaceId: record.workspaceId,
    workspaceName: workspace?.name ?? '',
    workspaceType: workspace?.type ?? 'personal',
    ownerUserId: owner.id,
    ownerEmail: owner.email,
    ownerName: owner.name,
    createdByUserId: owner.id,
    createdByEmail: owner.email,
    createdByName: owner.name,
    createdBy: { fullName: owner.name, email: owner.email },
    isOwnedByMe: record.ownerId === viewer.userId,
    isAssignedToMe: access.isAssigned,
    accessSource: access.source,
    effectivePermissions: access.rights,
    accessUsers: record.shares.map((share) => viewer.person(share.userId)),
    isArchived: record.archivedAt !== null,
    archivedAt: record.archivedAt,
    isDeleted: record.deletedAt !== null,
    deletedAt: record.deletedAt,
  };
}

/** Where a note or checklist belongs. */
export function linkKeys(viewer: Viewer, record: LinkedContent) {
  const { project, task } = viewer.placeOf(record);
  return {
    projectId: record.projectId,
    projectName: project?.name ?? '',
    taskId: record.taskId,
    taskTitle: task?.title ?? '',
    linkOrder: record.linkOrder,
    hasUnseenChanges: hasUnseenChanges(viewer, record),
  };
}

export const sightingId = (userId: string, recordId: string) => `${userId}/${recordId}`;

/** Somebody else changed the content since this person last looked at it. */
export function hasUnseenChanges(viewer: Viewer, record: LinkedContent): boolean {
  const seen = viewer.data.sightings.get(sightingId(viewer.userId, record.id));
  if (!seen) return false;
  return Object.entries(record.contentChangedBy).some(
    ([userId, at]) => userId !== viewer.userId && at > seen.at,
  );
}

export function showReview(viewer: Viewer, review: Review) {
  const submitter = review.submittedBy ? viewer.person(review.submittedBy) : null;
  const reviewer = review.reviewedBy ? viewer.person(review.reviewedBy) : null;
  return {
    reviewState: review.state,
    reviewNote: review.note,
    reviewSubmissionNote: review.submissionNote,
    reviewSubmittedAt: review.submittedAt,
    reviewSubmittedByUserId: submitter?.id ?? null,
    reviewSubmittedByEmail: submitter?.email ?? null,
    reviewedAt: review.reviewedAt,
    reviewedByUserId: reviewer?.id ?? null,
    reviewedByEmail: reviewer?.email ?? null,
    revisionCount: review.revisionCount,
    reviewHistory: review.history.map(({ action, userId, at, note }) => {
      const actor = viewer.person(userId);
      return { action, actorName: actor.name, actorEmail: actor.email, at, ...(note ? { note } : {}) };
    }),
  };
}
