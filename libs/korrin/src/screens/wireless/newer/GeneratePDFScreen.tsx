/*
 * Lets the user set a message, a font weight and a logo for a printable Wi-Fi page, and export
 * that page as a PDF. The network's name, password and QR picture arrive as route parameters,
 * while the three options are kept in a settings store. The editor starts from the stored options
 * and writes them back on saving. The preview reads the draft directly, so it needs no save first.
 */
import { useOrganization } from '@korrin/api/resources/organizations';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { PhotoSelect } from '@korrin/design/shared/PhotoSelect';
import { Text } from '@korrin/design/Text';
import { showToast } from '@korrin/design/toast';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useCurrentUserEmail } from '@korrin/store/session';
import { exportToPdf } from '../exportToPdf';
import { type FontWeight, fontWeightOptions, generatePdfHTML } from '../wifiSheet';
import { type PDFOptions, usePDFSettingsStore } from './pdfSettings';

export interface GeneratePDFParams {
  ssidName: string;
  ssidPsk?: string;
  /** The picture of the network's QR code; empty if there is none. */
  QRString: string;
  ssidNumber: number;
}

interface Draft {
  message: string;
  fontWeight: FontWeight;
  /**
   * Null means no logo. The store leaves the field out instead, and the editor converts between
   * the two.
   */
  image: NonNullable<PDFOptions['image']> | null;
}

const t = makeTranslator({ scope: 'SSID_SHARE_PDF' });

/** Creates a page that a business prints to tell its guests how to join the Wi-Fi network. */
export const GeneratePDFScreen = () => {
  const { ssidName, ssidPsk, QRString, ssidNumber } = useScreenParams<'GeneratePDF'>();
  const networkId = useCurrentNetworkId() ?? '';
  const { data: organization } = useOrganization({ organizationId: useCurrentOrganizationId() });
  const email = useCurrentUserEmail();
  const { pdfOptions, setPDFOptions } = usePDFSettingsStore();
  // Options are kept per user, site and network number, so two accounts on one phone don't share
  // them. A gap at any level gives undefined, and the defaults below apply.
  const saved = pdfOptions[email]?.[networkId]?.[ssidNumber];
  const editor = useEditor<Draft>({
    stored: {
      message: saved?.message ?? '',
      fontWeight: saved?.fontWeight ?? 'normal',
      image: saved?.image ?? null,
    },
    // Spreading `null` adds nothing, so without a logo the entry gets no `image` key and is read
    // back as null.
    save: async ({ image, ...options }) =>
      setPDFOptions(email, networkId, ssidNumber, { ...options, ...(image && { image }) }),
    savesUnchanged: true,
  });
  useEditorHeader(editor, {
    discardsChanges: true,
    staysOpen: true,
    onSaved: () => showToast(I18n.t('SAVED'), 'top'),
  });
  const { draft, edit } = editor;

  // Uses the current draft, including unsaved edits. The export isn't awaited, so the form stays
  // usable meanwhile.
  const preview = () => {
    if (!draft) return;
    void exportToPdf(
      generatePdfHTML({
        organizationName: organization?.name,
        ssidName,
        ssidPassword: ssidPsk,
        qrCode: QRString,
        customMessage: draft.message,
        fontWeight: draft.fontWeight,
        base64Logo: draft.image?.content,
      }),
    );
  };
  // A picked photo without an `extension` is ignored, since its data URI needs a type. A `png`
  // gives a `uri` that starts with `data:image/png;base64,` for the thumbnail, while the PDF gets
  // the bare `content`.
  return (
    <Screen addDefaultPadding>
      <Form {...editor.form}>
        <Box gap="sm">
          <Button kind="secondary" text={I18n.t('PREVIEW')} trailingIcon="Export" onPress={preview} />
          <Form.Input name="message" label={t('CUSTOMIZE.CUSTOM_MESSAGE.LABEL')} />
          <Text weight="bold">{t('CUSTOMIZE.LOGO')}</Text>
          <PhotoSelect
            sourceUri={draft?.image?.uri}
            onPhotoSelect={({ content, extension }) =>
              extension &&
              edit({ image: { extension, content, uri: `data:image/${extension};base64,${content}` } })
            }
          />
          <Form.PickerCard name="fontWeight" title={t('WEIGHT')} options={fontWeightOptions} />
        </Box>
      </Form>
    </Screen>
  );
};

export default GeneratePDFScreen;
