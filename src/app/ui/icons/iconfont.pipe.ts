import { Pipe, PipeTransform } from '@angular/core';
import { ICON_SET } from './icon-set';

/** Gives `app-icon` the picture of a name from the app's icon set: `[src]="entry.iconfont | iconfont"`. */
@Pipe({ name: 'iconfont' })
export class IconfontPipe implements PipeTransform {
  transform(name: string) {
    return ICON_SET[name] ?? '';
  }
}
