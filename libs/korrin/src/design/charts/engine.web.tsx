import { init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import type { Ref } from 'react';
import { engineParts } from './engineParts';

use([...engineParts, SVGRenderer]);

export { init };

export const ChartSurface = ({ ref }: { ref: Ref<HTMLDivElement> }) => <div ref={ref} />;

/** The wheel and a finger that moves up or down belong to the page; a pinch on a touch pad comes with Ctrl. */
export const zoomGestures = { zoomOnMouseWheel: 'ctrl', preventDefaultMouseMove: false } as const;
