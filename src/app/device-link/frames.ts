/**
 * One package of a frame as a device sends it. Its first four bytes say where it belongs; the rest is for the platform.
 */
export interface DevicePackage {
  /** The whole package as it came, in hexadecimal text. */
  ab2hexValue: string;
  packageFrameNum: number;
  /** Of how many packages the frame consists. */
  packageTotal: number;
  /** From 1 to the total. */
  packageNum: number;
  packageLength: number;
}

export function readPackage(ab2hexValue: string): DevicePackage {
  const [packageFrameNum, packageTotal, packageNum, packageLength] = [0, 2, 4, 6].map(at =>
    parseInt(ab2hexValue.slice(at, at + 2), 16),
  );
  return { ab2hexValue, packageFrameNum, packageTotal, packageNum, packageLength };
}

/**
 * Tells a device which packages of its frame arrived. The devices expect the length in this odd way: the decimal digits
 * of each package's length are read as a hexadecimal number.
 */
export function createAckFrame(packages: readonly DevicePackage[]): string {
  const { packageFrameNum, packageTotal } = packages[packages.length - 1];
  const arrived = packages.reduce(
    (mask, { packageNum: n }) => (n >= 1 && n <= 7 ? mask ^ (1 << n) : mask),
    0,
  );
  const length = packages.reduce((sum, { packageLength }) => sum + parseInt(String(packageLength), 16), 0);
  const isMissingSome = packages.length < packageTotal;
  return toHex([packageFrameNum, packageTotal, arrived, length, isMissingSome ? 1 : 0]);
}

/** Puts the packages of a device together. They may come out of order, more than once, or not at all. */
export class FrameAssembler {
  private frame = 0;
  private held: DevicePackage[] = [];
  /** Frames that are complete and not yet acknowledged. What the device repeats of them says nothing new. */
  private readonly complete = new Set<number>();

  /** Gives the packages of a frame, in their order, when this value completes it. */
  take(value: string): DevicePackage[] | undefined {
    const next = readPackage(value);
    if (this.complete.has(next.packageFrameNum)) return undefined;
    if (next.packageNum === 1 && next.packageFrameNum !== this.frame) {
      this.frame = next.packageFrameNum;
      this.held = [];
    }
    const isNew = !this.held.some(({ packageNum }) => packageNum === next.packageNum);
    if (isNew && next.packageFrameNum === this.frame) {
      this.held = [...this.held, next].sort((one, other) => one.packageNum - other.packageNum);
    }
    if (!this.held.length || this.held.length !== next.packageTotal) return undefined;
    const packages = this.held;
    this.held = [];
    this.complete.add(this.frame);
    return packages;
  }

  /** From now on the device may send this frame again: it does when the acknowledgement got lost. */
  acknowledged([{ packageFrameNum }]: readonly DevicePackage[]) {
    this.complete.delete(packageFrameNum);
  }
}

/** The MAC address in an advertisement, as 12 upper-case digits; some devices write it from the last byte to the first. */
export function bufferToMacAddress(
  advertisement: readonly number[] | null | undefined,
  isReverse = false,
): string {
  const bytes = advertisement?.slice(2, 8) ?? [];
  return toHex(isReverse ? bytes.reverse() : bytes).toUpperCase();
}

/** Two lower-case digits for the low byte of each number. */
function toHex(bytes: readonly number[]): string {
  return bytes.map(byte => (byte & 0xff).toString(16).padStart(2, '0')).join('');
}
