import { init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import type { Ref } from 'react';
import './engineParts';

use(SVGRenderer);

export { init };

/** The engine caches the width of each character, so it must not measure the fallback font before Inter has loaded. */
export const fontIsReady: Promise<unknown> = document.fonts.load('12px Inter').catch(() => {});

/**
 * The mouse wheel scrolls the page, not the chart. A pinch on a touch pad is reported as a wheel with Ctrl, and zooms the chart.
 */
export const ChartSurface = ({ ref }: { ref: Ref<HTMLDivElement> }) => (
  <div ref={ref} onWheelCapture={(event) => event.ctrlKey || event.stopPropagation()} />
);

/** Lets a finger that moves up or down scroll the page. */
export const zoomGestures = { preventDefaultMouseMove: false } as const;

const scrolls = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY);

/** A tooltip can be higher than its chart, so it's added to the content of the page, and scrolls with it. */
export const tooltipPlace = {
  appendTo: (chart: HTMLElement) => {
    let place: HTMLElement = chart;
    while (place.parentElement && place !== document.body && !scrolls(place.parentElement)) {
      place = place.parentElement;
    }
    return place;
  },
};
