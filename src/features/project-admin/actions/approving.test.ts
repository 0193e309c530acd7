import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const ADA = 'ada@example.org';
const BEN = 'ben@example.org';

test('work that was submitted again is approved again, though the first approval got no answer', async () => {
  const phone = await startPhone({
    people: [{ email: ADA }, { email: BEN }],
    projects: [
      { name: 'Move', owner: ADA, assignees: [BEN], requireTaskApproval: true, tasks: [{ title: 'Pack' }] },
    ],
  });
  await phone.signIn(ADA);
  const [ada, ben] = await Promise.all([ADA, BEN].map((email) => phone.server.signIn(email)));
  const id = phone.server.ids.tasks.Pack!;
  const submit = () => ben!.post(`/api/tasks/${id}/review`, { action: 'submit' });
  const approve = async () => {
    const { reviewEntry } = await import('./approving');
    const {
      reviewSubmittedAt: submittedAt,
      title,
      revisionCount,
    } = (await ada!.get(`/api/tasks/${id}`)).body;
    return reviewEntry({ _id: id, title, submittedAt, revisionCount });
  };
  await submit();
  const { fetch } = device;
  device.fetch = async (...request) => {
    await fetch(...request);
    throw new TypeError('Network request failed');
  };
  await expect(approve()).rejects.toThrow();
  device.fetch = fetch;
  await ada!.put('/api/tasks', { id, status: 'todo' });
  await submit();
  await approve();
  expect((await ada!.get(`/api/tasks/${id}`)).body.reviewState).toBe('approved');
});
