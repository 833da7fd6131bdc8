import SvgChart, { SVGRenderer } from '@wuba/react-native-echarts/svgChart';
import { init, use } from 'echarts/core';
import type { Ref } from 'react';
import './engineParts';

use(SVGRenderer);

export { init };

/** The fonts of phones are there before the first screen. */
export const fontIsReady: Promise<unknown> = Promise.resolve();

/** What the engine draws on. */
export const ChartSurface = ({ ref }: { ref: Ref<HTMLElement> }) => <SvgChart ref={ref} useRNGH />;

/** Two fingers reach the engine as turns of a mouse wheel. */
export const zoomGestures = {};

/** The tooltip is a part of the drawing, and never larger. */
export const tooltipPlace = {};
