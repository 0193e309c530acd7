export interface Notification {
  id: string;
  userId: string;
  type: string;
  title: string;
  body: string;
  resourceType: string | null;
  resourceId: string | null;
  data: Record<string, unknown>;
  context: { workspace?: object; project?: object; task?: object };
  createdAt: string;
  readAt: string | null;
}

export interface Comment {
  id: string;
  resourceType: string;
  resourceId: string;
  authorId: string;
  text: string;
  imageUrl: string | null;
  fileId: string | null;
  fileUrl: string | null;
  fileName: string | null;
  fileType: string | null;
  fileSize: number | null;
  reactions: { emoji: string; userId: string }[];
  replyTo: object | null;
  isEdited: boolean;
  createdAt: string;
}

/** Messages between two people. */
export interface DirectConversation {
  id: string;
  userIds: string[];
  createdAt: string;
  updatedAt: string;
}
