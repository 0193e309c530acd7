import { expect, test } from 'vitest';
import { baseAddressOf, isOwnServerUrl, queryString, siteAddressOf } from './server-address';

test('base and site address do not depend on how the configured address ends', () => {
  for (const configured of ['https://a.test', 'https://a.test/']) {
    expect(baseAddressOf(configured)).toBe('https://a.test');
    expect(siteAddressOf(configured)).toBe('https://a.test');
  }
  expect(siteAddressOf('https://a.test/API/')).toBe('https://a.test');
  expect(siteAddressOf('https://a.test/api')).toBe('https://a.test');
});

test('a query keeps 0 and false, drops what is empty and encodes the rest', () => {
  expect(queryString({ page: 0, q: '', scope: null, all: false })).toBe('?page=0&all=false');
  expect(queryString({ q: 'a b&c' })).toBe('?q=a%20b%26c');
  expect(queryString({ q: undefined })).toBe('');
});

test.each([
  ['http://server.test/api/files/1', true],
  ['HTTP://SERVER.TEST:80/x', true],
  ['https://server.test/x', false],
  ['http://server.test:8080/x', false],
  ['http://server.test.evil.test/x', false],
  ['http://server.test@evil.test/x', false],
  ['http://evil.test/http://server.test/x', false],
  ['data:image/png;base64,AA', false],
  ['/api/files/1', false],
])('%s is our own server: %s', (address, own) => {
  expect(isOwnServerUrl(address)).toBe(own);
});
