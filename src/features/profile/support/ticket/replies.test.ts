import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';

const ADA = 'ada@example.org';

test('A reply whose answer got lost is sent once, after a restart too, and the same words after an answer are another reply', async () => {
  const supportRequests = [{ owner: ADA, subject: 'Bell', description: 'It rings too early.' }];
  const phone = await startPhone({ people: [{ email: ADA }], supportRequests });
  await phone.signIn(ADA);
  const { control, ids } = phone.server;
  const id = ids.supportRequests.Bell!;
  const read = () => phone.app.api.getSupportTicket(id);
  const reply = async () => {
    await (await import('@/data/unsent')).prepareUnsent();
    return (await import('./send-reply')).sendReply(await read(), 'Thanks');
  };
  const replyUnheard = async () => {
    const path = '/api/support/tickets/*/messages';
    const trouble = await control.trouble({ path, drop: 'after' });
    await expect(reply()).rejects.toThrow();
    await control.calm(trouble.id);
  };

  for (const goOn of [() => {}, () => phone.closePage(() => {})]) {
    await replyUnheard();
    await goOn();
    await reply();
  }
  await replyUnheard();
  await control.answerSupport({ id, reply: 'You are welcome.' });
  await reply();
  const { messages = [] } = await read();
  expect(messages.map(({ body }) => body)).toEqual([
    ...Array(3).fill('Thanks'),
    'You are welcome.',
    'Thanks',
  ]);

  await replyUnheard();
  // The user has emptied the field, and then sees the reply.
  expect((await import('./send-reply')).hasArrived(await read(), '')).toBe(false);
  await reply();
  expect((await read()).messages).toHaveLength(7);
});
