import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';

const ADA = 'ada@example.org';

test('A reply whose answer got lost is sent once, and the same words after an answer are another reply', async () => {
  const supportRequests = [{ owner: ADA, subject: 'Bell', description: 'It rings too early.' }];
  const phone = await startPhone({ people: [{ email: ADA }], supportRequests });
  await phone.signIn(ADA);
  const { api } = phone.app;
  const { control, ids } = phone.server;
  const id = ids.supportRequests.Bell!;
  const replyUnheard = async () => {
    const path = '/api/support/tickets/*/messages';
    const trouble = await control.trouble({ path, drop: 'after' });
    await expect(api.addSupportMessage(await api.getSupportTicket(id), 'Thanks')).rejects.toThrow();
    await control.calm(trouble.id);
  };
  const reply = async () => api.addSupportMessage(await api.getSupportTicket(id), 'Thanks');

  for (const _ of ['once', 'twice']) {
    await replyUnheard();
    await reply();
  }
  await replyUnheard();
  await control.answerSupport({ id, reply: 'You are welcome.' });
  await reply();
  const { messages = [] } = await api.getSupportTicket(id);
  expect(messages.map(({ body }) => body)).toEqual([
    ...Array(3).fill('Thanks'),
    'You are welcome.',
    'Thanks',
  ]);
});
