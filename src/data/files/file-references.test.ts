import { expect, test } from 'vitest';
import { authorizedImageSource, type FileReference, resolveFileUrl, validShareLink } from './file-references';

const ID = '0123456789abcdefABCDEF01';

test.each([
  [`https://old.test/api/files/${ID}`, `http://server.test/api/files/${ID}`],
  [`https://old.test/api/files/${ID}?size=2`, `https://old.test/api/files/${ID}?size=2`],
  [`https://old.test/x/api/files/${ID}`, `https://old.test/x/api/files/${ID}`],
  ['uploads/a.png', 'http://server.test/uploads/a.png'],
  ['/uploads/a.png', 'http://server.test/uploads/a.png'],
  ['DATA:image/png;base64,AA', 'DATA:image/png;base64,AA'],
  ['file:///photo.jpg', 'file:///photo.jpg'],
  [{ url: '', path: '/a', imageUrl: '/b' }, 'http://server.test/a'],
  [{ _id: ID, id: 'other' }, `http://server.test/api/files/${ID}`],
  [{ id: '../me' }, 'http://server.test/api/files/..%2Fme'],
  [{ url: 5 }, null],
  [5, null],
  ['', null],
  [null, null],
  [{}, null],
])('%o loads from %s', (reference, url) => {
  expect(resolveFileUrl(reference as FileReference)).toBe(url);
});

test('the access token goes to our own server only', () => {
  expect(authorizedImageSource('http://server.test/a', 'secret')).toEqual({
    uri: 'http://server.test/a',
    headers: { Authorization: 'Bearer secret' },
  });
  expect(authorizedImageSource('https://pictures.test/a', 'secret')).toEqual({
    uri: 'https://pictures.test/a',
  });
  expect(authorizedImageSource('http://server.test/a', null)).toEqual({ uri: 'http://server.test/a' });
});

test('a share link is valid with a token and gets its public address', () => {
  expect(validShareLink({ data: { token: 'a b', views: 2 } })).toEqual({
    token: 'a b',
    views: 2,
    url: 'http://server.test/s/a%20b',
  });
  for (const reply of [null, {}, { data: null }, { data: { token: '' } }]) {
    expect(validShareLink(reply)).toBeNull();
  }
});
