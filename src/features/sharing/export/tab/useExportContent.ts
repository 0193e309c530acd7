/*
 * Loads the resource and its public link, and derives the payload and the text from them on every
 * render. The user's choices are the only state kept here, so a changed choice, language or link
 * flows into all formats without further steps.
 */
import { useState } from 'react';
import { api } from '@/data/api';
import type { Id, ResourceType } from '@/data/records';
import { normalizeLanguage, useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';
import { buildSharePayload, type SharePayload } from '../payload';
import { loadShareSource, type ShareSource } from '../source';
import { renderShareText } from '../text';

/**
 * Logs the failure and throws it again, so that `useLoad` still sees it.
 */
async function readSource(type: ResourceType, id: Id): Promise<ShareSource> {
  try {
    return await loadShareSource(type, id);
  } catch (error) {
    console.warn('Paylaşım içeriği yüklenemedi:', error);
    throw error;
  }
}

async function readLink(type: ResourceType, id: Id) {
  try {
    return await api.getShareLink(type, id);
  } catch (error) {
    console.warn('Paylaşım bağlantısı alınamadı:', error);
    throw error;
  }
}

/** What is exported, and its public link, with what the user leaves out. */
export function useExportContent(type: ResourceType, id: Id, canCreateLink: boolean) {
  const { t, i18n } = useTranslation();
  const locale = normalizeLanguage(i18n.language);
  const [excluded, setExcluded] = useState<ReadonlySet<string>>(new Set());
  const [hideCompleted, setHideCompleted] = useState(false);
  // Names the resource for both loads, for example `note:12`.
  const of = `${type}:${id}`;
  const source = useLoad(() => readSource(type, id), { of, again: locale });
  const link = useLoad(() => readLink(type, id), { of, again: locale, when: canCreateLink });

  const publicUrl = link.data?.url ?? '';
  // The address is empty until a link has been read, and also when there is none.
  const options = { t, locale, hideCompleted, excluded, publicUrl };
  const built = source.data && buildSharePayload(type, source.data, options);
  // Only a note carries its rich content along, as an empty string if it has none.
  const payload: SharePayload | undefined =
    built && type === 'note' ? { ...built, rawHtml: source.data?.note?.richContent ?? '' } : built;

  return {
    source,
    link,
    /** The content is there, and the public link has been read, or reading it has failed. */
    isReady: payload !== undefined && (!canCreateLink || !link.isLoading || link.data !== undefined),
    payload,
    text: payload ? renderShareText(payload) : '',
    excluded,
    hideCompleted,
    setHideCompleted,
    // Works on a copy, because React ignores a state update with the same set. `delete` returns
    // false for a key that was not excluded, which is then added: from {a}, toggling a gives {},
    // and toggling b gives {a, b}.
    togglePart(key: string) {
      const rest = new Set(excluded);
      if (!rest.delete(key)) rest.add(key);
      setExcluded(rest);
    },
    /** Includes all parts again, or excludes all when none is excluded. */
    setAll: () => setExcluded(new Set(excluded.size > 0 ? [] : payload?.parts.map((part) => part.key))),
    // The link is read again only where links may be created, as it was never loaded otherwise.
    retry() {
      void source.reload();
      if (canCreateLink) void link.reload();
    },
  };
}

export type ExportContent = ReturnType<typeof useExportContent>;
