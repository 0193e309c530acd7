import type { AuthUser, Id, IsoTime } from '../records';
import {
  dataOrBody,
  type Fields,
  get,
  KEEP_CACHE,
  type Ok,
  ONLINE_ONLY,
  QUIET,
  send,
  UNMERGED,
} from './call';

export const me = () => get('/api/me').then(dataOrBody<AuthUser>);

export const getMyProfile = () => get<AuthUser>('/api/users/me');

export type ProfileAnswer = AuthUser & { emailChange?: { pendingEmail: string } };

/** An empty `avatarUrl` removes the picture. */
export const updateProfile = (fields: Fields) => send<ProfileAnswer>('PATCH', '/api/users', fields);

/** `fields` has the new address and, as proof, the password or a code mailed by `sendReauthCode`. */
export const requestEmailChange = (fields: Fields) =>
  send<ProfileAnswer>('PATCH', '/api/users', fields, { ...ONLINE_ONLY, ...KEEP_CACHE });

export const sendReauthCode = (purpose: 'change_email') =>
  send('POST', '/api/users/me/reauth-code', { purpose }, { ...ONLINE_ONLY, ...KEEP_CACHE }).then(
    dataOrBody<Ok>,
  );

export type AccountDeletionStatus = {
  graceDays: number;
  requiresPassword: boolean;
  canDelete: boolean;
  blockers: { workspaceId: Id; name: string; otherMemberCount: number }[];
  soloWorkspaces: { workspaceId: Id; name: string }[];
};

export const getAccountDeletion = () =>
  get('/api/me/account-deletion', UNMERGED).then(dataOrBody<AccountDeletionStatus>);

type AccountDeletionResult = { purgeAfter: IsoTime };

export const requestAccountDeletion = ({
  password,
  confirmation,
}: {
  password?: string;
  confirmation?: string;
}) =>
  send(
    'POST',
    '/api/me/account-deletion',
    { password, confirmation },
    { ...ONLINE_ONLY, ...KEEP_CACHE },
  ).then(dataOrBody<AccountDeletionResult>);

type Preferences = { locale?: string };

export const getMyPreferences = () => get<Preferences>('/api/me/preferences', { ...UNMERGED, ...QUIET });

export const updateMyPreferences = (fields: Preferences) =>
  send<Preferences>('PATCH', '/api/me/preferences', fields, { ...ONLINE_ONLY, ...QUIET });

export type CalendarFeedStatus = { active?: boolean; createdAt?: IsoTime | null };
/** The server sends the link only once, in the answer that creates it. */
type CalendarFeedLink = { url?: string; webcalUrl?: string; createdAt?: IsoTime };

const CALENDAR_FEED = '/api/me/calendar-feed';
export const getCalendarFeed = () => get(CALENDAR_FEED, KEEP_CACHE).then(dataOrBody<CalendarFeedStatus>);
export const createCalendarFeed = () =>
  send('POST', CALENDAR_FEED, undefined, { ...ONLINE_ONLY, ...KEEP_CACHE }).then(
    dataOrBody<CalendarFeedLink>,
  );
export const revokeCalendarFeed = () =>
  send('DELETE', CALENDAR_FEED, undefined, { ...ONLINE_ONLY, ...KEEP_CACHE }).then(
    dataOrBody<CalendarFeedStatus>,
  );
