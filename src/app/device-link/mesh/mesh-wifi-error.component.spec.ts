import { TestBed } from '@angular/core/testing';
import { MeshWifiErrorComponent } from './mesh-wifi-error.component';

describe('the explanation of a failed mesh pairing', () => {
  it.each([
    [1, 0],
    [2, 3],
    [3, 3],
    [6, 3],
  ])('gives a controller of type %i %i steps to its factory settings', (deviceType, steps) => {
    const fixture = TestBed.createComponent(MeshWifiErrorComponent);
    fixture.componentRef.setInput('deviceType', deviceType);
    fixture.detectChanges();
    const text = (fixture.nativeElement as HTMLElement).textContent;
    expect(text.match(/[①②③]/g) ?? []).toHaveLength(steps);
    expect(text.includes('出厂默认为')).toBe(steps > 0);
  });
});
