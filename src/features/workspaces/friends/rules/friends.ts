import type { Friend, FriendRequest } from '@/data/api';
import type { Id, Person } from '@/data/records';
import { lowerTurkish } from '@/i18n/letter-case';

export type Entry = Friend | FriendRequest;
export type FriendTab = 'friends' | 'incoming' | 'sent';
export type FriendLists = Record<FriendTab, Entry[]>;

export const FRIEND_TABS = [
  { key: 'friends', label: 'Arkadaşlarım', empty: 'Henüz eklenmiş arkadaşınız yok.' },
  { key: 'incoming', label: 'Gelen İstekler', empty: 'Bekleyen arkadaşlık isteği yok.' },
  { key: 'sent', label: 'Gönderilenler', empty: 'Bekleyen gönderilmiş arkadaşlık isteği yok.' },
] as const;

export const peopleIn = <T extends { user?: Person }>(entries: T[] | null | undefined): T[] =>
  Array.isArray(entries) ? entries.filter((entry) => entry?.user) : [];

export const friendUserId = ({ user }: Entry): Id => String(user.id || user._id || '');

/** Searches by name only. Letter case follows Turkish rules, whatever the language. */
export function searchPeople(entries: readonly Entry[], search: string): Entry[] {
  const wanted = lowerTurkish(search.trim());
  return entries.filter(({ user }) => lowerTurkish(String(user.fullName ?? '')).includes(wanted));
}
