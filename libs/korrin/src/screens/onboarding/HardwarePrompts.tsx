import { InputModal, type InputModalAlert } from '@korrin/components/InputModal';
import { SINGLE_DEVICE } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.ADD_HARDWARE' });

/** At most one of the three prompts is open. */
export interface PromptsState {
  /** True while a request is in flight. */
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
  /** The kind of hardware that the user gives a name, in the app's language. */
  productLine: string;
  /** True if the serial is for a support case. */
  isSupport: boolean;
  onChangeSerial: (serial: string) => void;
  onSubmitSerial: () => void;
  onChangeName: (name: string) => void;
  onSubmitName: () => void;
  onClose: () => void;
}

/** The prompts that ask for a device's serial and its name, and confirm what was added to a support case. */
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
