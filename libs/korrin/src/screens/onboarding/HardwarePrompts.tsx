import { InputModal, type InputModalAlert } from '@korrin/components/InputModal';
import { SINGLE_DEVICE } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.ADD_HARDWARE' });

/** At most one of the three prompts is open. */
export interface PromptsState {
  /** A request runs. */
  reqPending: boolean;
  showSerialModal: boolean;
  showNameModal: boolean;
  showSupportModal: boolean;
  serial: string;
  name: string;
  serialAlert?: InputModalAlert;
  nameAlert?: InputModalAlert;
  supportAlert?: InputModalAlert;
}

interface HardwarePromptsProps extends PromptsState {
  /** What is given a name, in words. */
  productLine: string;
  /** The serial goes to a support case. */
  isSupport: boolean;
  onChangeSerial: (serial: string) => void;
  onSubmitSerial: () => void;
  onChangeName: (name: string) => void;
  onSubmitName: () => void;
  onClose: () => void;
}

/** Ask for a device's serial, then for its name, and say what a support case was given. */
export const HardwarePrompts = ({
  reqPending,
  showSerialModal,
  showNameModal,
  showSupportModal,
  serial,
  name,
  serialAlert,
  nameAlert,
  supportAlert,
  productLine,
  isSupport,
  onChangeSerial,
  onSubmitSerial,
  onChangeName,
  onSubmitName,
  onClose,
}: HardwarePromptsProps) => (
  <>
    <InputModal
      visible={showSerialModal}
      title={I18n.t('ENTER_SERIAL_TEXT', { single_device_word: I18n.t(SINGLE_DEVICE) })}
      subtitle={`${I18n.t('SERIAL_LOCATION_INSTRUCTION')}\n${I18n.t('DASHES_INSTRUCTION')}`}
      value={serial}
      autoCapitalize="characters"
      onChangeText={onChangeSerial}
      onPrimaryPress={onSubmitSerial}
      onSubmitEditing={onSubmitSerial}
      primaryButtonText={isSupport ? t('SUPPORT.SERIAL_BUTTON_TITLE') : undefined}
      onExit={onClose}
      alert={serialAlert}
      loading={reqPending}
    />
    <InputModal
      visible={showNameModal}
      title={t('NAME_HARDWARE.TITLE', { device_type: productLine })}
      placeholder={t('NAME_HARDWARE.MESSAGE', { device_type: productLine })}
      value={name}
      onChangeText={onChangeName}
      onPrimaryPress={onSubmitName}
      onSubmitEditing={onSubmitName}
      onExit={onClose}
      alert={nameAlert}
      loading={reqPending}
    />
    <InputModal visible={showSupportModal} onExit={onClose} alert={supportAlert} />
  </>
);
