export interface User {
  id: string;
  email: string;
  fullName: string;
  phone: string;
  avatarUrl: string;
  role: 'user' | 'superadmin';
  kelpoTester: boolean;
  passwordHash: string | null;
  emailVerified: boolean;
  emailChangedAt: string | null;
  locale: string;
  consent: { privacy: string; terms: string } | null;
  pinHash: string | null;
  lockedProjectIds: string[];
  listOrders: Record<string, { key: string; position: number }[]>;
  cardAppearances: CardAppearance[];
  lastSeenAt: string | null;
  purgeAfter: string | null;
  createdAt: string;
}

interface CardAppearance {
  workspaceId: string;
  effect: string;
  colorCount?: number;
  colors?: unknown[];
}

/**
 * One device that someone signed in on. Its tokens aren't stored, but computed from these fields: each
 * refresh adds 1 to `turn`, and so makes new tokens.
 */
export interface SignIn {
  id: string;
  userId: string;
  turn: number;
  turnedAt: number;
  accessEndsAt: number;
  /** The first `turn` that came with a refresh token; null after a registration, until the first refresh. */
  refreshSince: number | null;
  createdAt: string;
}

/** A person's calendar link. Its id is that of the person. */
export interface CalendarFeed {
  id: string;
  token: string;
  createdAt: string;
}

/** A mail that would have been sent. */
export interface Mail {
  id: string;
  to: string;
  subject: string;
  text: string;
  link: string | null;
  code: string | null;
  at: string;
}

/** What a mailed link or code stands for. */
export interface Ticket {
  id: string;
  purpose: 'verify' | 'reset' | 'email' | 'reauth';
  userId: string;
  email: string;
  secret: string;
  endsAt: number;
  triesLeft: number;
}

/** What somebody asked of the people behind the app, and what was answered. */
export interface SupportRequest {
  id: string;
  number: string;
  userId: string;
  subject: string;
  description: string;
  workspaceId: string | null;
  status: SupportStatus;
  deviceInfo: unknown;
  /** A message without an author is a reply of the staff. */
  messages: { id: string; authorId: string | null; body: string; createdAt: string }[];
  createdAt: string;
}

export type SupportStatus =
  'new' | 'in_review' | 'waiting_user' | 'in_progress' | 'resolved' | 'closed' | 'rejected' | 'duplicate';

/** How often a password, PIN or code was wrong in a row. */
export interface Tries {
  id: string;
  count: number;
  blockedUntil: number;
}

export interface Settings {
  id: 'settings';
  /** How many of the migrations have run. */
  migrations?: number;
  signingKey: string;
  legal: { privacy: string; terms: string };
  demoPassword: string | null;
}
