import { ownEntry } from '@/data/own-entry';
/** The documents that can be attached, by extension. */
export const CHAT_DOCUMENT_TYPES: Record<string, string> = {
  pdf: 'application/pdf',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  txt: 'text/plain',
  csv: 'text/csv',
};

export const CHAT_FILE_MAX_BYTES = 10 * 1024 * 1024;

const accepted = Object.values(CHAT_DOCUMENT_TYPES);

export const isAccepted = (type: string): boolean => accepted.includes(type);

/** The type by the file's extension, which tells more than the type that the device reports. */
export function documentType(name: string, reported: string | null | undefined): string {
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  return ownEntry(CHAT_DOCUMENT_TYPES, extension) ?? reported ?? '';
}

/** The name with an extension, by which other devices know how to open the file. */
export function documentName(name: string | null | undefined, type: string, fallback: string): string {
  const trimmed = name?.trim() || fallback;
  if (/\.[a-z0-9]{1,8}$/i.test(trimmed)) return trimmed;
  const extension = Object.keys(CHAT_DOCUMENT_TYPES).find((key) => CHAT_DOCUMENT_TYPES[key] === type);
  return extension ? `${trimmed}.${extension}` : trimmed;
}
