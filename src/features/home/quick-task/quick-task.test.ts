import { describe, expect, test } from 'vitest';
import type { Project } from '@/data/records';
import { parseQuickTask, quickTaskDate } from './parse-quick-task';
import { targetOf } from './target-project';

const wednesday = new Date(2025, 2, 12, 10);

describe('a typed line', () => {
  test.each([
    [
      'toplantı notlarını gönder yarın 9.05 #ofis',
      'Toplantı notlarını gönder',
      'Yarın',
      '09:05',
      'ofis',
      [13, 9, 5],
    ],
    ['CUMA sunumu hazırla #Proje #ekip', 'Sunumu hazırla #ekip', 'Cuma', null, 'Proje', [14, 0, 0]],
    ['çarşamba ilaç al 8:00 20:00', 'İlaç al 20:00', 'Çarşamba', '08:00', null, [19, 8, 0]],
    ['PAZARTESİ rapor', 'Rapor', 'Pazartesi', null, null, [17, 0, 0]],
    ['PAZARTESI rapor', 'PAZARTESI rapor', null, null, null, [12, 0, 0]],
    ['salı 7:5 fatura 9.45', '7:5 fatura', 'Salı', '09:45', null, [18, 9, 45]],
    ['yarin 24:00 ara', 'Yarin 24:00 ara', null, null, null, [12, 0, 0]],
    ['bugün yarın', 'Yarın', 'Bugün', null, null, [12, 0, 0]],
    ['yarın, 15:00’te ılık su', 'Yarın, 15:00’te ılık su', null, null, null, [12, 0, 0]],
    ['ılık su iç', 'Ilık su iç', null, null, null, [12, 0, 0]],
    ['# \u00a0 #yarın', '#', null, null, 'yarın', [12, 0, 0]],
    [' \t\n', '', null, null, null, [12, 0, 0]],
  ])('%j', (line, title, dayLabel, time, tag, [day, hour, minute]) => {
    const parse = parseQuickTask(line, wednesday);
    expect(parse).toMatchObject({ title, dayLabel, time, tag });
    expect(quickTaskDate(parse, wednesday)).toEqual(new Date(2025, 2, day, hour, minute));
  });
});

test('other languages than Turkish write the letter i in their own way', () => {
  const projects = [{ _id: 'a', name: 'Invoices' } as Project];
  expect(parseQuickTask('iron shirts #invoices', wednesday, 'en').title).toBe('Iron shirts');
  const placeOf = (tag: string) => targetOf({ tag }, projects, null, '', undefined, 'en');
  expect(placeOf('invoices').project?.name).toBe('Invoices');
  expect(placeOf('ideas').newProjectName).toBe('Ideas');
});

test('a line finds its project, or names a new one', () => {
  const projects = ['Ev işleri', 'Devlet evrakı', 'Ofis', 'Joanna', 'Anna'].map(
    (name) => ({ _id: name, name }) as Project,
  );
  const placeOf = (tag: string | null, chosen: string | null = null, among = projects) => {
    const { project, newProjectName } = targetOf({ tag }, among, chosen, 'My tasks');
    return project?.name ?? `new: ${newProjectName}`;
  };
  expect(placeOf('ev')).toBe('Ev işleri');
  expect(placeOf('OFİS', 'Ev işleri')).toBe('Ofis');
  expect(placeOf('OFIS')).toBe('new: OFIS');
  expect(placeOf('anna')).toBe('Anna');
  expect(placeOf('bahçe')).toBe('new: Bahçe');
  expect(placeOf('bahçe', 'Ofis')).toBe('Ofis');
  expect(placeOf(null)).toBe('Ev işleri');
  expect(placeOf(null, 'Ofis')).toBe('Ofis');
  expect(placeOf(null, 'Ofis', [])).toBe('new: My tasks');
});
