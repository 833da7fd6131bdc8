import SvgChart, { SVGRenderer } from '@wuba/react-native-echarts/svgChart';
import { init, use } from 'echarts/core';
import type { Ref } from 'react';
import './engineParts';

use(SVGRenderer);

export { init };

/** Phones have the fonts in the app, so there is nothing to wait for. */
export const fontIsReady: Promise<unknown> = Promise.resolve();

/** The element that the engine draws in. */
export const ChartSurface = ({ ref }: { ref: Ref<HTMLElement> }) => <SvgChart ref={ref} useRNGH />;

/** Phones need no options here: the engine gets a pinch as turns of a mouse wheel. */
export const zoomGestures = {};

/** Phones need no options here: the tooltip is drawn inside the chart. */
export const tooltipPlace = {};
