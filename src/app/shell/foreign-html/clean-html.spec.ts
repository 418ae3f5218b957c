/*
 * Runs HTML snippets through the cleaner and compares what is left, read back as markup, with the
 * expected string. Harmless styles, pictures and links come through unchanged, while scripts and
 * frames go; a form loses its controls but keeps its words.
 */
import { cleanHtml } from './clean-html';

describe('HTML from servers and advertisers', () => {
  it.each([
    ['<h2 style="color: red">新品</h2>', '<h2 style="color: red">新品</h2>'],
    [
      '<img src="https://ads.example/1.png" width="300">',
      '<img src="https://ads.example/1.png" width="300">',
    ],
    ['<a href="https://ads.example/">详情</a>', '<a href="https://ads.example/">详情</a>'],
    ['<img src="x" onerror="steal()">', '<img src="x">'],
    ['<a href=" java\nscript:steal()">领取</a>', '<a>领取</a>'],
    ['优惠<script>steal()</script><svg><script>steal()</script></svg>', '优惠'],
    ['<iframe src="https://ads.example/"></iframe><object data="x"></object>', ''],
    ['<style>.btn { display: none }</style>说明', '说明'],
    [
      '<form action="https://ads.example/">密码<input name="password"><button>登录</button></form>',
      '密码登录',
    ],
    [undefined, ''],
  ])('%s', async (html, clean) => {
    const element = document.createElement('div');
    // The cleaner resolves to a fragment, which has no innerHTML, so an element takes its nodes
    // first.
    element.append(await cleanHtml(html));
    expect(element.innerHTML).toBe(clean);
  });
});
