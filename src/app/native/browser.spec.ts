/*
 * Pairs addresses with the verdict expected of them: relative paths pass, while capitals, a
 * leading space or a line break inside a refused scheme must not hide it.
 */
import { isSafeAddress } from './browser';

describe('isSafeAddress', () => {
  it.each([
    ['https://help.example.com/a?b=1', true],
    ['help/article.html', true],
    ['weixin://dl/business', true],
    ['tel:13800000001', true],
    ['javascript:alert(1)', false],
    [' JavaScript:alert(1)', false],
    ['java\nscript:alert(1)', false],
    ['data:text/html,<script>', false],
    ['blob:https://example.com/1', false],
    ['file:///etc/hosts', false],
    ['https://', false],
  ])('%j: %s', (address, safe) => expect(isSafeAddress(address)).toBe(safe));
});
