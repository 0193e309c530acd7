import { scene } from './harness/scene.ts';

const [ada, bo] = ['ada@example.org', 'bo@example.org'];
/** In March 2026, by winter time in Warsaw, where the phones of all scenes are. */
const on = (day: string, time: string) => new Date(`2026-03-${day}T${time}:00+01:00`);

scene(
  'In the morning, what was left open in the evening tells of the new day',
  {
    as: ada,
    seed: {
      people: [
        { email: ada, fullName: 'Ada' },
        { email: bo, fullName: 'Bo' },
      ],
      projects: [
        {
          name: 'House',
          owner: ada,
          shares: { [bo]: ['view'] },
          tasks: [
            {
              title: 'Paint',
              messages: [
                { from: bo, text: 'At six tomorrow', at: on('11', '20:00').toISOString(), unreadBy: [ada] },
              ],
            },
          ],
        },
      ],
    },
  },
  async ({ phone, server }) => {
    const { clock } = phone.page;
    const overnight = async (path: string, evening: string | RegExp, morning: string | RegExp) => {
      await clock.setSystemTime(on('11', '22:00'));
      await phone.go(path);
      await phone.sees(evening);
      await phone.leaveApp();
      await clock.setSystemTime(on('12', '08:00'));
      await phone.returnToApp();
      await phone.sees(morning);
    };
    await clock.install({ time: on('11', '22:00') });
    await overnight('/notifications', '2 h ago', /^Yesterday .*8:00/);
    await overnight('/messages', /8:00 PM/, 'Mar 11');
    await overnight(`/chat/${server.ids.tasks.Paint}?title=Paint`, 'Today', 'Yesterday');
    await overnight('/calendar', 'March 11', 'March 12');
    await overnight('/reminders', "Today's Reminders", "Today's Reminders");
    await phone.tap('Create new content');
    await phone.sees('03/12/2026');
  },
);
