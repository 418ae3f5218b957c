/*
 * Plays the camera and the photo album with a sheet in which the operator picks a file or takes a
 * drawn sample. Either way the app gets a JPEG as `result.content`; a sheet that ends without one
 * gives code 1. Of the request only `source` and `quality` count.
 */
import type { CameraPlugin } from '../camera';
import { played } from './phone';
import { choosePicture, drawJpeg } from './pictures';
import { ask, button, make } from './sheet';

/** The longest side of a photo that the app gets. */
const LARGEST = 1600;

export const camera = played<CameraPlugin>('ZelmorCameraPlugin', {
  async getImage({ source, quality }) {
    const fromCamera = source === 'camera';
    const content = await ask<string>(fromCamera ? '拍照' : '从相册选择', answer => {
      const problem = make('p', { className: 'alarm' });
      // The request counts quality up to 100, the drawing up to 1: 80 becomes 0.8. A file that
      // can't be read doesn't call `answer`, so the sheet stays open for another choice.
      const take = (file: File) =>
        toJpeg(file, quality / 100).then(
          answer,
          () => (problem.textContent = '这个文件不是图片，请重新选择'),
        );
      return {
        body: [make('p', {}, '选择一张图片，应用会当作刚拍的照片使用。'), problem],
        actions: [
          button('用示例照片', 'btn is-quiet', () => answer(drawSample())),
          button('选择图片', 'btn', () => choosePicture(fromCamera, take)),
        ],
      };
    });
    return content ? { errorCode: '0', result: { content } } : { errorCode: '1', errorMessage: '已取消' };
  },
});

async function toJpeg(file: File, quality: number): Promise<string> {
  const picture = await createImageBitmap(file);
  // 4000 by 3000 gives 0.4 and so 1600 by 1200. The limit of 1 keeps smaller pictures from being
  // enlarged.
  const scale = Math.min(1, LARGEST / Math.max(picture.width, picture.height));
  const [width, height] = [picture.width * scale, picture.height * scale].map(Math.round);
  return drawJpeg(width, height, brush => brush.drawImage(picture, 0, 0, width, height), quality);
}

/** A washer in front of a wall, with the time, so that two of them differ. */
function drawSample(): string {
  return drawJpeg(800, 600, brush => {
    const fill = (color: string, ...[x, y, width, height]: number[]) => {
      brush.fillStyle = color;
      brush.fillRect(x, y, width, height);
    };
    fill('#c9d3e0', 0, 0, 800, 600);
    fill('#8f9bad', 0, 480, 800, 120);
    fill('#ffffff', 260, 120, 280, 400);
    fill('#4542ce', 260, 120, 280, 70);
    brush.beginPath();
    // An angle of 7 is more than a full turn of about 6.28, so the circle closes.
    brush.arc(400, 350, 100, 0, 7);
    brush.fillStyle = '#53627a';
    brush.fill();
    brush.fillStyle = '#17182b';
    brush.font = '28px sans-serif';
    brush.fillText(new Date().toLocaleString('zh-CN'), 24, 572);
  });
}
