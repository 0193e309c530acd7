export type QueueRefusalCode =
  'OFFLINE_MUTATION_DISABLED' | 'OFFLINE_PERMISSION_DENIED' | 'OFFLINE_ASSIGNMENT_DISABLED';

const MESSAGES: Record<QueueRefusalCode, string> = {
  OFFLINE_MUTATION_DISABLED: 'Bu işlem çevrimdışıyken kullanılamaz.',
  OFFLINE_PERMISSION_DENIED: 'Bu kaynağı çevrimdışıyken değiştirme yetkiniz yok.',
  OFFLINE_ASSIGNMENT_DISABLED: 'Atama, paylaşım ve üyelik değişiklikleri çevrimiçiyken yapılmalıdır.',
};

/** The queue can't take this change. Nothing was stored. */
export class QueueRefusal extends Error {
  override name = 'QueueRefusal';
  readonly code: QueueRefusalCode | undefined;

  constructor(reason: QueueRefusalCode | (string & {})) {
    const code = reason in MESSAGES ? (reason as QueueRefusalCode) : undefined;
    super(code ? MESSAGES[code] : reason);
    this.code = code;
  }
}
