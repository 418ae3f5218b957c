/** How simulated devices and the sandbox's platform understand each other. The app only carries it. */

const PAYLOAD_BYTES = 16;

/** Cuts a text into packages: frame, total, number and length, a byte each, and then the text's bytes. */
export function toPackages(frame: number, text: string): string[] {
  const parts = text.match(new RegExp(`.{1,${PAYLOAD_BYTES}}`, 'g')) ?? [''];
  return parts.map((part, index) => toHex(frame, parts.length, index + 1, part.length) + hexOf(part));
}

/** The text of these packages; undefined unless they are one whole frame in its order. */
export function textOf(packages: readonly string[]): string | undefined {
  const isWhole = packages.every((value, index) => {
    const [frame, total, number, length] = [0, 2, 4, 6].map(at => parseInt(value.slice(at, at + 2), 16));
    const isSameFrame = toHex(frame) === packages[0].slice(0, 2).toLowerCase();
    return (
      isSameFrame && total === packages.length && number === index + 1 && value.length === 8 + 2 * length
    );
  });
  return packages.length && isWhole ? packages.map(value => wordOf(value.slice(8))).join('') : undefined;
}

export function hexOf(text: string): string {
  return toHex(...[...text].map(letter => letter.charCodeAt(0)));
}

export function wordOf(hex: string): string {
  return (hex.match(/../g) ?? []).map(byte => String.fromCharCode(parseInt(byte, 16))).join('');
}

function toHex(...bytes: number[]): string {
  return bytes.map(byte => byte.toString(16).padStart(2, '0')).join('');
}
