/** Draws a picture and gives it back as the plugins do: a JPEG in base64, without the head of a data address. */
export function drawJpeg(
  width: number,
  height: number,
  draw: (brush: CanvasRenderingContext2D) => void,
  quality = 0.9,
): string {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = 'white';
  brush.fillRect(0, 0, width, height);
  draw(brush);
  return canvas.toDataURL('image/jpeg', quality).replace('data:image/jpeg;base64,', '');
}

/** Lets a person choose a picture; `capture` opens the camera where there is one. */
export function choosePicture(capture: boolean, take: (file: File) => void): void {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' });
  if (capture) input.setAttribute('capture', 'environment');
  input.onchange = () => input.files?.[0] && take(input.files[0]);
  input.click();
}
