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
  replyTo: Quote | null;
  isEdited: boolean;
  createdAt: string;
}

/** What a reply shows of the message that it answers. */
export interface Quote {
  commentId: string;
  /** Older quotes lack it: they hold the name and the address that the author had then. */
  authorId?: string;
  text: string;
  imageUrl: string | null;
  fileName: string | null;
}

/** Messages between two people. */
export interface DirectConversation {
  id: string;
  userIds: string[];
  createdAt: string;
  updatedAt: string;
}
