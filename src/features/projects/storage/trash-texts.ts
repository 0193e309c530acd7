/*
 * Holds the words of the trash in the same shape as those of the archive. Only the page title and
 * the empty text are translated; the rest is fixed. Since removal from here is final for each
 * type, the menu label does not depend on the item, and the questions say that the step cannot be
 * undone.
 */
import type { TFunction } from 'i18next';
import type { ResourceType } from '@/data/records';
import type { StoredTexts } from './texts';

// These texts are the same in every language of the app.
const CANCEL = 'İptal';
const TRY_AGAIN = 'Lütfen tekrar deneyin.';
const BULK_FAILED = 'Toplu işlem tamamlanamadı';
/**
 * Shared by deleting the selection and deleting everything.
 */
const NOT_DELETED = { title: BULK_FAILED, message: 'Bazı içerikler kalıcı olarak silinemedi.' };

/**
 * forGood(3) begins with "3 içerik", and the noun stays the same for any count.
 */
const forGood = (count: number) => `${count} içerik kalıcı olarak silinecek. Bu işlem geri alınamaz.`;

/**
 * Checklists are missing in both tables on purpose of the lookup: a type without an entry gets the
 * checklist wording as its fallback.
 */
const LABELS: Partial<Record<ResourceType, string>> = { project: 'Proje notu', note: 'Not' };
const UNTITLED: Partial<Record<ResourceType, string>> = {
  project: 'İsimsiz proje notu',
  note: 'İsimsiz not',
};

export const NOTHING_TO_DELETE = { title: 'Çöp kutusu boş', message: 'Silinecek içerik yok.' };
export const BAR = { search: 'Ara', deleteAll: 'Tümünü sil' };

/**
 * The question and failure for emptying the trash. It is apart from trashTexts because the archive
 * has no such step, and it is marked as destructive.
 */
export const deleteEverything = (count: number) => ({
  question: {
    title: 'Tümünü kalıcı sil',
    message: forGood(count),
    cancel: CANCEL,
    confirm: 'Tümünü Sil',
    isDestructive: true,
  },
  failure: NOT_DELETED,
});

export const trashTexts = (t: TFunction): StoredTexts => ({
  title: t('workspaceProjects.titles.trash'),
  empty: t('workspaceProjects.empty.trash'),
  // A project gives "İsimsiz proje notu", and a checklist, which has no entry, gives "İsimsiz
  // checklist".
  untitled: (type) => UNTITLED[type] ?? 'İsimsiz checklist',
  loadFailure: { title: 'Çöp kutusu yüklenemedi', message: TRY_AGAIN },
  openSearch: 'Çöp kutusunda ara',
  search: {
    placeholder: 'Çöp kutusunda ara...',
    prompt: 'Çöpteki proje notu, not veya checklist içinde arayın.',
  },
  menu: { restore: 'Geri al', remove: () => 'Kalıcı sil', close: 'Menüyü kapat' },
  selection: {
    restore: 'Seçilenleri geri al',
    remove: 'Seçilenleri kalıcı sil',
    close: 'Seçimi kapat',
  },
  restoreFailure: { title: 'İçerik geri alınamadı', message: TRY_AGAIN },
  // The label starts both the question and the failure title: a note asks "Not kalıcı silinsin
  // mi?" and fails with "Not silinemedi".
  remove: ({ resourceType }) => {
    const label = LABELS[resourceType] ?? 'Checklist';
    return {
      question: {
        title: `${label} kalıcı silinsin mi?`,
        message: 'Bu işlem geri alınamaz.',
        cancel: CANCEL,
        confirm: 'Kalıcı Sil',
      },
      failure: { title: `${label} silinemedi`, message: TRY_AGAIN },
    };
  },
  // Uses only the number of items, as does removeAll below, since their types do not change the
  // wording.
  restoreAll: ({ length }) => ({
    question: {
      title: 'Seçilenleri geri al',
      message: `${length} içerik geri alınsın mı?`,
      cancel: CANCEL,
      confirm: 'Geri Al',
    },
    failure: { title: BULK_FAILED, message: 'Bazı içerikler geri alınamadı.' },
  }),
  removeAll: ({ length }) => ({
    question: {
      title: 'Seçilenleri kalıcı sil',
      message: forGood(length),
      cancel: CANCEL,
      confirm: 'Kalıcı Sil',
    },
    failure: NOT_DELETED,
  }),
});
