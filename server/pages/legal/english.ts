import type { LegalTexts } from './index.ts';

export const english: LegalTexts = {
  privacy: {
    title: 'Privacy Policy',
    intro: 'This is the policy of a TenvoLis server that runs on your own computer.',
    sections: [
      {
        heading: 'What is stored',
        body: [
          'The server keeps what you enter, in one folder on the computer that it runs on:',
          {
            list: [
              'your name and e-mail address',
              'your projects, tasks, notes and checklists',
              'your files and messages',
            ],
          },
        ],
      },
      {
        heading: 'Who can see it',
        body: ['You, the people that you share something with, and whoever can read that folder.'],
      },
      {
        heading: 'What is passed on',
        body: ['Nothing. The server sends no mail and talks to no other computer.'],
      },
      { heading: 'How to remove it', body: ['Delete your account in the app, or delete the folder.'] },
    ],
  },
  terms: {
    title: 'Terms of Service',
    intro: 'These terms hold for a TenvoLis server that runs on your own computer.',
    sections: [
      {
        heading: 'What it is for',
        body: ['This server is made for trying out, developing and testing the app.'],
      },
      {
        heading: 'What you answer for',
        body: [
          {
            list: ['what you write and upload', 'keeping your password to yourself', 'backups of your data'],
          },
        ],
      },
      { heading: 'No warranty', body: ['It comes as it is, without any promise that it fits your purpose.'] },
    ],
  },
};
