/*
 * Holds the Turkish texts of the hub's notices and dialogs, and builds those that depend on an
 * item's type or on a number of items. The trash and bulk texts pair a question with the failure
 * message, in the form that a guarded action takes.
 */
import type { ResourceItem } from '@/data/resource-item';

// These texts are the same in every language of the app.
export const NOBODY_KNOWN = 'İçerik sahibi';
export const CLOSE_SELECTION = 'Seçimi kapat';
const CANCEL = 'İptal';

export const NOT_ASSIGNED = 'Atama kaydedilemedi';
export const BULK_NOT_ASSIGNED = {
  title: 'Toplu atama tamamlanamadı',
  message: 'Atamalar kaydedilemedi.',
};

/**
 * Lower case for use within a sentence, while TITLES starts one. Both are indexed by resource
 * type, so a new type needs an entry in each.
 */
const KINDS = { project: 'proje', note: 'not', checklist: 'checklist', task: 'görev' };
const TITLES = { project: 'Proje', note: 'Not', checklist: 'Checklist', task: 'Görev' };

export const ownerNotice = ({ resourceType }: ResourceItem, owner: string): string =>
  `Bu ${KINDS[resourceType]} ${owner} tarafından oluşturulduğu için düzenleme yetkisi ona aittir.`;

export function trashTexts(item: ResourceItem) {
  const kind = TITLES[item.resourceType];
  const failure = { title: `${kind} silinemedi`, message: '' };
  // A project is asked about under its own name, other items under their kind: a note gives 'Not
  // silinsin mi?'.
  if (item.resourceType === 'project') {
    const message = 'Bu proje çöp kutusuna taşınsın mı?';
    return { question: { title: item.name, message, cancel: CANCEL, confirm: 'Çöpe Taşı' }, failure };
  }
  const message = 'Bu içerik çöp kutusuna taşınacak.';
  return { question: { title: `${kind} silinsin mi?`, message, cancel: CANCEL, confirm: 'Sil' }, failure };
}

/**
 * The keys are the action names by which useBulkActions picks its texts. With a count of 3, the
 * archive message reads '3 içerik arşivlensin mi?'.
 */
export const bulkTexts = (count: number) => ({
  archive: {
    question: {
      title: 'Seçilenleri arşivle',
      message: `${count} içerik arşivlensin mi?`,
      cancel: CANCEL,
      confirm: 'Arşivle',
    },
    failure: { title: 'Arşivleme tamamlanamadı', message: 'Bazı içerikler arşivlenemedi.' },
  },
  trash: {
    question: {
      title: 'Seçilenleri çöpe taşı',
      message: `${count} içerik çöp kutusuna taşınsın mı?`,
      cancel: CANCEL,
      confirm: 'Çöpe Taşı',
      isDestructive: true,
    },
    failure: { title: 'Silme tamamlanamadı', message: 'Bazı içerikler çöp kutusuna taşınamadı.' },
  },
});
