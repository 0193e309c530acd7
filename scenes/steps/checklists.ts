import type { Phone } from '../harness/phone.ts';
import { placesOf } from '../harness/places.ts';
import type { SceneServer } from '../harness/server.ts';

export const owner = 'owner@example.com';

/** The items on the screen, from top to bottom. */
export const itemsOn = async (phone: Phone, pattern: RegExp) =>
  (await placesOf(phone.page.getByText(pattern))).sort((a, b) => a.y - b.y).map(({ text }) => text);

/** The items of one of the owner's lists as the server has them. */
export async function storedItems(server: SceneServer, name: string) {
  const { body } = await (await server.signIn(owner)).get('/api/checklists?access=all');
  const lists = body as unknown as { fileName: string; items: { text: string; done: boolean }[] }[];
  return lists
    .find(({ fileName }) => fileName === name)
    ?.items.map(({ text, done }) => (done ? `${text} ✓` : text));
}
