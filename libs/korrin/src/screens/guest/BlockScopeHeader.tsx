/*
 * Draws the heading over a list of blocked websites, with either a fixed text for the whole site
 * or the name of a Wi-Fi network from the store.
 */
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { getSsidNameFromNum } from '@korrin/domain/ssidHelpers';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';

interface BlockScopeHeaderProps {
  /** `undefined` for the whole site. */
  ssidNumber?: number;
  /**
   * Left out by `BlockWebsiteScreen`, where the heading is just a label.
   */
  onAdd?: () => void;
}

/** Says where the websites below it are blocked. */
export const BlockScopeHeader = ({ ssidNumber, onAdd }: BlockScopeHeaderProps) => {
  const ssids = useAppSelector(slimSsidsSelector);
  // Compares with `undefined`, because network number 0 is valid but falsy.
  const heading =
    ssidNumber === undefined
      ? I18n.t('BLOCK_CONTENT.EVERYWHERE')
      : I18n.t('ON_SSID_SECTION_HEADER', { section_name: getSsidNameFromNum(ssidNumber, ssids) });
  return (
    <SectionListHeader
      withHorizontalMargin
      heading={heading}
      onPress={onAdd}
      testID={String(ssidNumber ?? 'QZ')}
    />
  );
};
