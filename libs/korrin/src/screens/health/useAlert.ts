import type { AlertSettingsItem } from '@korrin/api/resources/alerts';
import { type Editor, useEditor } from '@korrin/components/useEditor';
import { DestinationTypes } from '@korrin/domain/alertTypes';
import { findSliderIndexForKB, getKBForSliderIndex } from '@korrin/domain/healthHelpers';
import {
  type AlertChange,
  type AlertKind,
  alertOf,
  changeRecipient,
  changeUsageLimit,
  isToldOf,
  useChangeAlertSettings,
} from '@korrin/store/alertSettings';

const destinations = Object.values(DestinationTypes);

/** The signed-in user's e-mail address and id, to which alerts are sent. While one is unknown, its toggle has no effect. */
export type AlertRecipient = Partial<Record<DestinationTypes, string | null>>;

export interface AlertDraft extends Record<DestinationTypes, boolean> {
  /** The position of the usage limit on the slider. */
  limitIndex: number;
}

export interface AlertOptions {
  kind: AlertKind;
  networkId: string | null | undefined;
  alerts: readonly AlertSettingsItem[];
  recipient: AlertRecipient;
}

/** One alert of a site, as the signed-in user gets it. A change of a toggle is saved at once. */
export const useAlert = ({ kind, networkId, alerts, recipient }: AlertOptions): Editor<AlertDraft> => {
  const { mutateAsync } = useChangeAlertSettings();
  const alert = alertOf(alerts, kind);
  const isTold = (destination: DestinationTypes) => {
    const own = recipient[destination];
    return own ? isToldOf(alert, destination, own) : false;
  };

  const changeTo =
    ({ limitIndex, ...switched }: Partial<AlertDraft>): AlertChange =>
    (held, defaults) => {
      const told = destinations.reduce((before, destination) => {
        const isOn = switched[destination];
        const own = recipient[destination];
        return own && isOn !== undefined
          ? changeRecipient(kind, destination, own, isOn)(before, defaults)
          : before;
      }, held);
      const limit = limitIndex === undefined ? undefined : getKBForSliderIndex(limitIndex);
      return limit === undefined ? told : changeUsageLimit(limit)(told, defaults);
    };

  return useEditor<AlertDraft>({
    stored: {
      emails: isTold(DestinationTypes.email),
      mobileAdminIds: isTold(DestinationTypes.push),
      limitIndex: findSliderIndexForKB(alert?.filters?.threshold),
    },
    save: (_, changes) => mutateAsync({ networkId, change: changeTo(changes) }),
  });
};
