import { type ExportTemplateType, useExportTemplate } from '@korrin/api/resources/templates';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useTask } from '@korrin/components/useTask';
import { ask } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { requestStorage } from '@korrin/platform/permissions';
import { StackActions } from '@react-navigation/native';
import { saveExportedTemplate } from './templateFile';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.EXPORT' });

interface ExportTemplateButtonProps {
  networkId?: string;
  type: ExportTemplateType;
  cleanNames: boolean;
  ssidId?: string;
  vlanId?: string;
  keepDhcp: boolean;
  disabled: boolean;
  filename: string;
  /** The names of what is exported. */
  combinedNetworksList: string;
}

/** Fetches the template as soon as the choice changes, so that a press only has to save it. */
export const ExportTemplateButton = ({
  disabled,
  filename,
  combinedNetworksList,
  ...choice
}: ExportTemplateButtonProps) => {
  const navigation = useScreenNavigation();
  const { data: template, isPending } = useExportTemplate(choice);

  const save = async () => {
    if (!template) throw new Error('No template');
    // Go on without the permission. If the system does need it, writing the file fails.
    await requestStorage().catch(() => {});
    await saveExportedTemplate(filename, JSON.stringify(template));
  };
  const exporting = useTask(async () => {
    await save().then(
      () => ask(I18n.t('SUCCESS'), t('SUCCESS_MESSAGE', { combinedNetworksList })),
      () => ask(I18n.t('ERROR'), t('FAIL_MESSAGE')),
    );
    if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop());
  });
  return (
    <RoundedButton
      testID="EXPORT_TEMPLATE_BUTTON"
      onPress={exporting.run}
      disabled={disabled || isPending || exporting.isPending || filename === ''}
    >
      {t('BUTTON')}
    </RoundedButton>
  );
};
