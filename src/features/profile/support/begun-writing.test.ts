import { expect, test, vi } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const ADA = 'ada@example.org';
const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();

test('a request comes back after a restart, but not once it lies in a draft', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const open = async () => {
    await (await import('@/data/unsent')).prepareUnsent();
    return (await import('./begun-writing')).begunWriting();
  };
  (await open()).form.set({ isOpen: true, subject: 'Bell' });
  await vi.waitFor(() => expect(stored()).toContain('Bell'));
  await phone.restart();

  const { form, formIsInDraft } = await open();
  expect(form.get().subject).toBe('Bell');
  formIsInDraft();
  form.set({ isOpen: false });
  await vi.waitFor(() => expect(stored()).toBe(''));
  form.set({ subject: '' });
  form.set({ subject: 'Door' });
  await vi.waitFor(() => expect(stored()).toContain('Door'));
});
