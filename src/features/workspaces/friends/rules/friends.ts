import type { Friend, FriendRequest } from '@/data/api';
import type { Id, Person } from '@/data/records';
import type { Language } from '@/i18n/language';
import { holdsWords } from '@/i18n/letter-case';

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

/** Searches by name only. */
export function searchPeople(entries: readonly Entry[], search: string, language: Language): Entry[] {
  return entries.filter(({ user }) => holdsWords(String(user.fullName ?? ''), search.trim(), language));
}
