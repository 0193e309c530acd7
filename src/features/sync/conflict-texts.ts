import { ownEntry } from '@/data/own-entry';
import { type ConflictResolution, hasLostRight, type SyncConflict } from '@/data/sync';

const TYPE_LABELS: Record<string, string> = {
  project: 'Proje',
  task: 'Görev',
  note: 'Not',
  checklist: 'Checklist',
  'checklist-progress': 'Checklist ilerlemesi',
};

const REASONS: Record<string, string> = {
  linked_resource_limit:
    'Bu görevde veya proje bölümünde aynı türde aktif bir içerik zaten var. Geçici kayıt kaldırıldı.',
  revision_conflict: 'Bu kaynak başka bir cihazda da değiştirildi.',
  field_conflict: 'Aynı alan iki farklı şekilde değiştirildi.',
  deleted_on_server: 'Kaynak sunucuda silinmiş.',
  permission_revoked: 'Düzenleme yetkiniz kaldırılmış.',
  workspace_access_revoked: 'Workspace erişiminiz kaldırılmış.',
  completion_mode_changed: 'Checklist tamamlama modu değişmiş.',
  checklist_progress_conflict: 'Madde durumu başka bir cihazda değişmiş.',
  dependency_conflict: 'Bu işlemin bağlı olduğu kaynak artık kullanılamıyor.',
  validation_conflict: 'Yerel değişiklik artık sunucu kurallarına uymuyor.',
};

type Described = Pick<
  SyncConflict,
  'resource_type' | 'conflict_type' | 'localData' | 'serverData' | 'baseData'
>;

export const typeLabel = (resourceType: string): string =>
  ownEntry(TYPE_LABELS, resourceType) ?? resourceType;

/**
 * A change often lacks the record's name, so the other copies are searched too. A record behind its project's
 * PIN isn't named.
 */
export function conflictTitle(conflict: Described, isShut = false): string {
  const { localData, serverData, baseData, resource_type } = conflict;
  if (isShut) return `${typeLabel(resource_type)} — Çakışma`;
  const names = [localData, serverData, baseData].map((copy) => copy?.name || copy?.title || copy?.fileName);
  return `${names.find(Boolean) ?? typeLabel(resource_type)} — Çakışma`;
}

export const conflictReason = ({ conflict_type }: Described): string =>
  ownEntry(REASONS, conflict_type) ?? 'Değişiklik güvenli şekilde uygulanamadı.';

const CONSEQUENCES: Record<ConflictResolution, string> = {
  server: 'Sunucu sürümü kullanılacak; yerel çalışma conflict geçmişinde korunacak.',
  local: 'Yerel sürüm güncel sunucu revision’ı ile tekrar gönderilecek.',
  merge: 'Yalnız çakışmayan alanlar birleştirilecek.',
  copy: 'Yerel not yeni ve ayrı bir not olarak saklanacak.',
};

/** The text that asks for confirmation of a choice. */
export function consequenceOf(conflict: Described, resolution: ConflictResolution): string {
  if (resolution !== 'copy' || conflict.resource_type !== 'checklist') return CONSEQUENCES[resolution];
  return hasLostRight(conflict)
    ? 'Yalnızca yazdığınız maddeler yeni ve ayrı bir checklist olarak saklanacak.'
    : 'Yerel checklist yeni ve ayrı bir checklist olarak saklanacak.';
}
