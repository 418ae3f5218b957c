/*
 * Plays the scanner, the code generator and the photo album. A scan gathers sample codes from the
 * sandbox and lets a person type a code, pick one from the list or read one from a picture; all
 * three ways end in the same `answer`. The code that was taken goes into `recent`, which heads the
 * list at the next scan.
 */
import { encodeQR } from 'qr';
import type { QrCodePlugin } from '../qr-code';
import { played } from './phone';
import { choosePicture, drawJpeg } from './pictures';
import { askSandbox } from './sandbox';
import { ask, button, choice, make } from './sheet';

interface Code {
  name: string;
  code: string;
}

/** Codes that were scanned since the app started, the latest first. */
let recent: Code[] = [];

export const qrCode = played<QrCodePlugin>('ZelmorQRCodePlugin', {
  async scanQRCode() {
    const samples = (await askSandbox<Code[]>('codes')) ?? [];
    const content = await askForCode(samples);
    if (!content) return { errorCode: '1', errorMessage: '已取消扫码' };
    const known = samples.find(sample => sample.code === content) ?? { name: '扫过的码', code: content };
    // The code moves to the front without a duplicate, and three are kept: with A, B, C stored,
    // scanning C gives C, A, B, and scanning D then gives D, C, A.
    recent = [known, ...recent.filter(it => it.code !== content)].slice(0, 3);
    return { errorCode: '0', result: { content } };
  },

  async createQRCode({ value }) {
    const modules = encodeQR(value, 'raw', { border: 2 });
    // Rounding up gives each module a whole number of pixels and a side of at least 400: 25 rows
    // get a scale of 16 and 400 pixels, 29 rows get 14 and 406.
    const scale = Math.ceil(400 / modules.length);
    const size = modules.length * scale;
    const content = drawJpeg(size, size, brush => {
      brush.fillStyle = 'black';
      modules.forEach((row, y) =>
        row.forEach((dark, x) => dark && brush.fillRect(x * scale, y * scale, scale, scale)),
      );
    });
    return { errorCode: '0', result: { content } };
  },

  async saveToPhotosAlbum({ content }) {
    make('a', { href: `data:image/jpeg;base64,${content}`, download: 'photo.jpg' }).click();
    return { errorCode: '0' };
  },
});

function askForCode(samples: Code[]): Promise<string | undefined> {
  return ask('扫一扫', answer => {
    const field = make('input', { placeholder: '输入码的内容，或查找下面的码', enterKeyHint: 'done' });
    const list = make('div');
    const problem = make('p', { className: 'alarm' });

    const show = () => {
      const word = field.value.trim().toLowerCase();
      const fits = ({ name, code }: Code) => `${name} ${code}`.toLowerCase().includes(word);
      // Samples that are already among the recent codes are left out, so no code is offered twice.
      const offered = [...recent, ...samples.filter(it => !recent.some(other => other.code === it.code))];
      list.replaceChildren(
        ...offered.filter(fits).map(({ name, code }) => choice(name, ending(code), () => answer(code))),
      );
    };
    field.oninput = show;
    show();

    const form = make('form', {}, make('label', { className: 'field' }, field));
    form.onsubmit = event => {
      // Without this the browser would submit the form itself and load the page anew.
      event.preventDefault();
      if (field.value.trim()) answer(field.value.trim());
      else problem.textContent = '请输入码的内容';
    };

    const readPicture = async (picture: File) => {
      const content = await readCode(picture);
      if (content) answer(content);
      else problem.textContent = '图片中没有找到二维码';
    };
    const fromPicture = button('从图片识别', 'btn is-quiet', () => choosePicture(false, readPicture));
    // Going through the form's submit event gives this button and the Enter key the same check for
    // empty input.
    const confirm = button('确定', 'btn', () => form.requestSubmit());
    return { body: [form, problem, list], actions: [fromPicture, confirm] };
  });
}

/** Codes differ at their end, and one line is enough to tell them apart. */
function ending(code: string): string {
  // A text of 20 characters stays whole; one of 21 becomes the ellipsis and its last 18.
  return code.length > 20 ? `…${code.slice(-18)}` : code;
}

async function readCode(picture: File): Promise<string | undefined> {
  // A decoder that can't be loaded, a file that is no image and a picture without a code all end
  // as `undefined`, which the sheet shows as one message and stays open.
  try {
    const { decodeQR } = await import('qr/decode.js');
    const bitmap = await createImageBitmap(picture);
    const brush = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
    brush.drawImage(bitmap, 0, 0);
    return decodeQR(brush.getImageData(0, 0, bitmap.width, bitmap.height));
  } catch {
    return undefined;
  }
}
