import { Pipe, PipeTransform } from '@angular/core';

/** A customer's mobile number with its middle hidden. */
@Pipe({ name: 'mobile' })
export class MobilePipe implements PipeTransform {
  transform(mobile: string | null | undefined) {
    const digits = mobile ?? '';
    return `${digits.slice(0, 3)}****${digits.slice(7)}`;
  }
}

/** The address of one of the app's images. */
@Pipe({ name: 'name2path' })
export class Name2pathPipe implements PipeTransform {
  transform(name: string) {
    return `assets/images/${name}.png`;
  }
}
