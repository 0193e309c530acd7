/*
 * Edits a profile, its photo, its PIN and the account itself through the phone's pages, and
 * compares the outcome with what the server stores. Some steps are done through a separate
 * session, such as setting a phone number or handing over a workspace, so the page has to cope
 * with changes made elsewhere. Other scenes cut the connection or lose an answer to see what the
 * user is told.
 */
import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { password, type SceneServer } from './harness/server.ts';

const as = 'ada@example.org';
const ben = 'ben@example.org';
const people = [
  { email: as, fullName: 'Ada', password },
  { email: ben, password },
];
const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
const phoneNumber = '+12025550100';

/**
 * Signs in afresh and reads the profile from the server, so the result does not depend on what the
 * phone displays. Once the address has changed, the new one must be passed.
 */
async function profileOf(server: SceneServer, email = as) {
  return (await (await server.signIn(email)).get('/api/users/me')).body;
}

scene(
  'A new name leaves the phone number alone, and a new address waits for its link',
  { as, seed: { people } },
  async ({ phone, server }) => {
    await (await server.signIn(as)).patch('/api/users', { phone: phoneNumber });
    await phone.go('/profile');
    await phone.sees(phoneNumber);
    await phone.tap('Edit profile');
    await phone.type('Full name', 'Ada L.');
    await phone.tap('Save');
    // The form has to close before the name is looked for, as the name also stands in the field
    // being edited.
    await phone.missesText('Save');
    await phone.sees('Ada L.');
    expect(await profileOf(server)).toMatchObject({ fullName: 'Ada L.', phone: phoneNumber });

    await phone.tap('Edit profile');
    await phone.type('Full name', 'Ada Lovelace');
    await phone.type('Email', 'Ada@New.example');
    await phone.tap('Save');
    await phone.sees('Change your email');
    // A wrong password must leave the form open, so that the right one can be entered and sent
    // from the same place.
    await phone.type('Current password', 'not mine');
    await phone.tap('Send confirmation link');
    await phone.sees('Current password is incorrect.');
    await phone.type('Current password', password);
    await phone.tap('Send confirmation link');
    await phone.sees('Confirmation link sent');
    await phone.tap('Tamam');
    // The name takes effect at once, while the old address stays in use until the link is opened.
    // The new one is shown in small letters although it was typed with capitals.
    await phone.sees('Ada Lovelace');
    await phone.sees(as);
    await phone.sees('Awaiting confirmation: ada@new.example');

    const [mail] = await server.control.mails('ada@new.example');
    await phone.go(mail?.link ?? '');
    await phone.sees('Please sign in with your new address from now on.');
    expect(await profileOf(server, 'ada@new.example')).toMatchObject({ phone: phoneNumber });
  },
);

scene(
  'A profile that could not be read is not edited, and comes once the connection is back',
  { as, route: '/profile', seed: { people } },
  async ({ phone }) => {
    await phone.sees('Ada');
    await phone.restart({ route: '/profile', offline: true });
    await phone.sees("Profile couldn't be loaded");
    await phone.tap('Tamam');
    await phone.sees('Ada');
    // The name is known even offline, but the full profile is not, so neither the details nor the
    // photo may be changed yet.
    expect(await phone.page.getByLabel('Edit profile').isDisabled()).toBe(true);
    expect(await phone.page.getByLabel('Add profile photo').isDisabled()).toBe(true);
    // The way back from another page must not bring the alert again: it would lie over the page.
    await phone.tap('Preferences');
    await phone.tap('Profile');
    await phone.wait(1000);
    await phone.comeBack();

    // The wait for the file chooser begins before the tap, because the event could otherwise pass
    // unnoticed. It is awaited only afterwards, since the tap is what causes it.
    const chooser = phone.page.waitForEvent('filechooser');
    await phone.tap('Add profile photo');
    await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: picture });
    await phone.tap('Enlarge profile photo');
    await phone.tap('Delete profile photo');
    await phone.page.getByLabel('Add profile photo').waitFor();
  },
);

scene(
  'The PIN is set among the preferences',
  { as, route: '/profile/preferences', seed: { people } },
  async ({ phone }) => {
    // Takes any number of digits, so one call can fill in the PIN and its repetition.
    const typePin = async (pin: string) => {
      for (const digit of pin)
        await phone.tap(phone.page.getByRole('button', { name: digit, exact: true }).last());
    };
    await phone.tap('Set PIN');
    // The first four digits set 1234 and the next four repeat it as 1235, which must be refused.
    // Setting then starts again from the beginning, so the second try needs all eight digits.
    await typePin('12341235');
    await phone.sees("PINs didn't match, set it again");
    await typePin('12341234');
    await phone.sees('PIN saved');
    await phone.sees('Change PIN');
    await phone.tap('Remove PIN');
    await typePin('1234');
    await phone.sees('Set PIN');
  },
);

scene(
  'An account goes once its workspaces are in other hands',
  {
    as,
    route: '/profile/account',
    seed: { people, workspaces: [{ name: 'Mill', members: { [as]: 'owner', [ben]: 'member' } }] },
  },
  async ({ phone, server }) => {
    await phone.tap('Delete account');
    await phone.sees('Take action on these workspaces first');
    // As long as the user owns a workspace that has another member, the deletion stays blocked.
    expect(await phone.page.getByLabel('Delete my account').isDisabled()).toBe(true);
    await phone.tap('Manage, Mill');
    await phone.sees('Workspace Settings');
    const path = `/api/workspaces/${server.ids.workspaces.Mill}/ownership`;
    // The handover takes two steps: the owner offers the workspace, and the other member accepts
    // it from their own session.
    await (await server.signIn(as)).post(path, { userId: server.ids.people[ben] });
    await (await server.signIn(ben)).post(`${path}/accept`);
    // The page behind was opened while the workspace still stood in the way, and must notice on
    // return that it no longer does.
    await phone.goBack();
    await phone.type('Your password', password);
    await phone.tap('Delete my account');
    await phone.sees('Delete your account?');
    await phone.tap('Delete my account');
    await phone.sees('Account deletion requested');
    await phone.tap('OK');
    await phone.sees('Sign in');
    // Signing out belongs to the deletion, so no message about an expired session may appear.
    await phone.missesText('Oturum süresi doldu');
  },
);

scene(
  'A deletion whose answer was lost is told of, so that nobody cancels it unawares',
  { as, route: '/profile/delete-account', seed: { people } },
  async ({ phone, server }) => {
    // The answer to one deletion request is lost after the server has dealt with it. The app
    // cannot tell this from a failed request by the answer alone, yet it must still report the
    // deletion and lead to the sign-in page.
    await server.control.trouble({
      path: '/api/me/account-deletion',
      method: 'POST',
      times: 1,
      drop: 'after',
    });
    await phone.type('Your password', password);
    await phone.tap('Delete my account');
    await phone.sees('Delete your account?');
    await phone.tap('Delete my account');
    await phone.sees('Account deletion requested');
    await phone.tap('OK');
    await phone.sees('Sign in');
  },
);
