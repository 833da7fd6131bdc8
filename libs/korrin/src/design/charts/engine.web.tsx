import { init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import type { Ref } from 'react';
import './engineParts';

use(SVGRenderer);

export { init };

/** The engine remembers how wide a letter is, so it must not measure the font that stands in until Inter is there. */
export const fontIsReady: Promise<unknown> = document.fonts.load('12px Inter').catch(() => {});

/** The wheel belongs to the page. A pinch on a touch pad comes as a wheel with Ctrl, and that is the chart's. */
export const ChartSurface = ({ ref }: { ref: Ref<HTMLDivElement> }) => (
  <div ref={ref} onWheelCapture={(event) => event.ctrlKey || event.stopPropagation()} />
);

/** A finger that moves up or down belongs to the page, too. */
export const zoomGestures = { preventDefaultMouseMove: false } as const;

const scrolls = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY);

/** A long tooltip may be higher than its chart: it lies over the page, and scrolls with it. */
export const tooltipPlace = {
  appendTo: (chart: HTMLElement) => {
    let place: HTMLElement = chart;
    while (place.parentElement && place !== document.body && !scrolls(place.parentElement)) {
      place = place.parentElement;
    }
    return place;
  },
};
