import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import {
  connectLocaleSync,
  i18n,
  loadStoredLanguage,
  lowerIn,
  lowerTurkish,
  syncLocaleToServer,
  type TextKey,
  upperTurkish,
} from './index.ts';

beforeEach(() => i18n.changeLanguage('en'));

test.each([
  { device: ['pl-PL', 'en-US'], stored: null, language: 'pl' },
  { device: ['tr_TR'], stored: null, language: 'tr' },
  { device: ['pt-BR'], stored: null, language: 'en' },
  { device: [], stored: null, language: 'en' },
  { device: ['pl-PL'], stored: 'TR', language: 'tr' },
  { device: ['pl-PL'], stored: 'de', language: 'en' },
])('phone $device with "$stored" stored speaks $language', async (given) => {
  device.locales = given.device;
  device.keyValues.clear();
  if (given.stored) device.keyValues.set('@vemra/language', given.stored);
  expect(await loadStoredLanguage()).toBe(given.language);
});

test('counts take the form of their language', async () => {
  const read = (key: TextKey, counts: number[]) => counts.map((count) => i18n.t(key, { count }));
  expect(read('projectCard.counts.tasks', [0, 1, 2])).toEqual(['0 tasks', '1 task', '2 tasks']);
  await i18n.changeLanguage('tr');
  expect(read('projectCard.counts.tasks', [1, 5])).toEqual(['1 görev', '5 görev']);
  await i18n.changeLanguage('pl');
  expect(read('projectCard.counts.tasks', [1, 3, 5, 12, 22])).toEqual([
    '1 zadanie',
    '3 zadania',
    '5 zadań',
    '12 zadań',
    '22 zadania',
  ]);
});

test('a key without a text gives the default, else itself; what users typed is never read as a text', () => {
  const fromServer: TextKey = JSON.parse('"activity.actions.sent: it"');
  expect(i18n.t(fromServer)).toBe(fromServer);
  expect(i18n.t('home.guide', 'raw')).toBe('raw');
  const title = '{{workspace}} $t(common.logout) <b> $&';
  expect(i18n.t('x', { defaultValue: '"{{title}}"', title, workspace: 'no' })).toBe(`"${title}"`);
});

test('the server learns a language once for each user, and again after a failure', async () => {
  let userId = 'ada';
  let token: string | null = null;
  const updateMyPreferences = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({});
  connectLocaleSync({ getToken: async () => token, getUserId: async () => userId, updateMyPreferences });

  await syncLocaleToServer('pl');
  expect(updateMyPreferences).not.toHaveBeenCalled();
  token = 'token';
  await syncLocaleToServer('pl');
  await syncLocaleToServer('pl-PL');
  await syncLocaleToServer('pl');
  expect(updateMyPreferences.mock.calls).toEqual([[{ locale: 'pl' }], [{ locale: 'pl' }]]);
  userId = 'olvek';
  await syncLocaleToServer('pl');
  expect(updateMyPreferences).toHaveBeenCalledTimes(3);
});

test('Turkish letter case keeps its two i apart', () => {
  expect(lowerTurkish('IĞDIR İZMİR I\u0307')).toBe('ığdır izmir i');
  expect(upperTurkish('ığdır izmir')).toBe('IĞDIR İZMİR');
  expect(lowerIn('pl', 'LIST İZMİR')).toBe('list izmir');
});
