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

/** Under which names the signed-in user gets alerts. Nothing is switched for one that isn't known yet. */
export type AlertRecipient = Partial<Record<DestinationTypes, string | null>>;

export interface AlertDraft extends Record<DestinationTypes, boolean> {
  /** The place of the usage limit on its scale. */
  limitIndex: number;
}

export interface AlertOptions {
  kind: AlertKind;
  networkId: string | null | undefined;
  alerts: readonly AlertSettingsItem[];
  recipient: AlertRecipient;
}

/** One alert of a network, as the signed-in user gets it. Its switches are saved as soon as they are moved. */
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
