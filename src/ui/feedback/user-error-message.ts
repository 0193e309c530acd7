import { i18n } from '@/i18n';
import { kindOfMessage } from './technical-message';

/** Shown when the dictionaries lack the text. */
const BUILT_IN = {
  generic: 'Bir sorun oluştu. Lütfen tekrar deneyin.',
  network: 'İnternet bağlantısı kurulamadı. Bağlantınızı kontrol edip tekrar deneyin.',
  timeout: 'İşlem zaman aşımına uğradı. Lütfen tekrar deneyin.',
  sessionExpired: 'Oturumunuzun süresi doldu. Lütfen tekrar giriş yapın.',
  forbidden: 'Bu işlem için yetkiniz yok.',
  notFound: 'Aradığınız içerik bulunamadı. Silinmiş ya da taşınmış olabilir.',
  tooLarge: 'Dosya çok büyük. Daha küçük bir dosya deneyin.',
  rateLimited: 'Çok fazla deneme yapıldı. Biraz bekleyip tekrar deneyin.',
  server: 'Sunucuda geçici bir sorun var. Lütfen biraz sonra tekrar deneyin.',
  notStored: 'Bu cihaza kaydedilemedi. Biraz yer açıp tekrar deneyin.',
};

type TextName = keyof typeof BUILT_IN;

const KEY_OF_STATUS: Record<number, TextName> = {
  401: 'sessionExpired',
  403: 'forbidden',
  404: 'notFound',
  408: 'timeout',
  413: 'tooLarge',
  429: 'rateLimited',
};

const LOGGED_LENGTH = 500;

function textOf(name: TextName): string {
  const key = `userErrors.${name}` as const;
  const text = i18n.t(key);
  return text && text !== key ? text : BUILT_IN[name];
}

type ErrorLike = { message?: unknown; status?: unknown };

const isObject = (value: unknown): value is ErrorLike => typeof value === 'object' && value !== null;

function messageOf(error: unknown): string {
  const text = String((isObject(error) ? error.message : error) ?? '');
  return text.replace(/^(uncaught\s+)?error:\s*/i, '').trim();
}

function statusKey(error: unknown, message: string): TextName | undefined {
  const own = isObject(error) ? Number(error.status) : 0;
  const status = own || Number(/^HTTP (\d{3})$/i.exec(message)?.[1]);
  return status >= 500 ? 'server' : KEY_OF_STATUS[status];
}

/** A bug in the app: the message is that of the JavaScript engine. */
const isProgramError = (error: unknown): boolean =>
  error instanceof Error && /^(Type|Reference|Range|Syntax)Error$/.test(error.name);

/** One sentence in the user's words for any failure. `fallback` replaces the general sentence. */
export function userErrorMessage(error: unknown, fallback = ''): string {
  if (error === null || error === undefined || error === '') return fallback;
  const message = messageOf(error);
  if (message !== '') {
    const kind = kindOfMessage(message);
    if (kind === 'network' || kind === 'timeout' || kind === 'notStored') return textOf(kind);
    if (kind !== 'technical' && !isProgramError(error)) return message;
    console.warn('Teknik hata kullanıcıdan gizlendi:', message.slice(0, LOGGED_LENGTH));
  }
  const key = statusKey(error, message);
  return key ? textOf(key) : fallback || textOf('generic');
}
