import type { Phone } from '../harness/phone.ts';
import type { SceneServer } from '../harness/server.ts';

/** Opens a project. Until the server has answered, nothing in it can be selected or moved. */
export async function openProject(phone: Phone, server: SceneServer, name: string) {
  await phone.go(`/tasks/${server.ids.projects[name]}`);
  await phone.page.getByLabel('Share project').waitFor();
}
