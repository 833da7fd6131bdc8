/** The numbers under which the analytics service knows our own dimensions and metrics. */
export const CUSTOM_DIMENSIONS = { model: 2 } as const;

/** Each of these metrics counts the devices of one model. */
export const CUSTOM_METRICS = { QW65: 3, QW15: 4 } as const;

export const PROD_METRICS = { onboardingTime: 1, scannedHardwareCount: 2 } as const;
