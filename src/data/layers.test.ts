import { expect, test } from 'vitest';
import { createLayers } from './layers';

const add = (word: string) => (words: readonly string[]) => [...words, word];

test('a change under way stays above what arrives, and a refused one goes alone', async () => {
  const layers = createLayers<readonly string[]>(['old']);
  const answers = { refuse: () => {}, take: () => {} };
  const refused = layers.change(
    add('refused'),
    () => new Promise<void>((_, refuse) => (answers.refuse = refuse)),
  );
  const taken = layers.change(
    add('taken'),
    () => new Promise<void>((take) => (answers.take = take)),
    () => add('confirmed'),
  );
  layers.accept(() => ['new']);
  expect(layers.get()).toEqual(['new', 'refused', 'taken']);

  answers.refuse();
  await expect(refused).rejects.toBeUndefined();
  expect(layers.get()).toEqual(['new', 'taken']);
  answers.take();
  await taken;
  expect(layers.get()).toEqual(['new', 'taken', 'confirmed']);
});
