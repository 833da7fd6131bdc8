/*
 * Gathers the icons the app can draw in one object, and derives the type of their names from its
 * keys. A key is the library's name without the ending `Icon`, so `ArrowUp` stands for
 * `ArrowUpIcon`; `Skeldra` comes from a component of this folder instead. To add an icon, import
 * it and add an entry, and the type follows by itself. The port marks take `ArrowUp`, `Lightning`,
 * `ProhibitInset` and `WifiHigh` from here by name and give them a weight, a size and a colour, so
 * an entry has to accept those three props.
 */
import { ArchiveIcon } from 'phosphor-react-native/src/icons/Archive';
import { ArrowLeftIcon } from 'phosphor-react-native/src/icons/ArrowLeft';
import { ArrowSquareInIcon } from 'phosphor-react-native/src/icons/ArrowSquareIn';
import { ArrowsDownUpIcon } from 'phosphor-react-native/src/icons/ArrowsDownUp';
import { ArrowsLeftRightIcon } from 'phosphor-react-native/src/icons/ArrowsLeftRight';
import { ArrowUpIcon } from 'phosphor-react-native/src/icons/ArrowUp';
import { BarcodeIcon } from 'phosphor-react-native/src/icons/Barcode';
import { BellIcon } from 'phosphor-react-native/src/icons/Bell';
import { BellSimpleIcon } from 'phosphor-react-native/src/icons/BellSimple';
import { BroadcastIcon } from 'phosphor-react-native/src/icons/Broadcast';
import { BugIcon } from 'phosphor-react-native/src/icons/Bug';
import { CardsIcon } from 'phosphor-react-native/src/icons/Cards';
import { CaretDownIcon } from 'phosphor-react-native/src/icons/CaretDown';
import { CaretLeftIcon } from 'phosphor-react-native/src/icons/CaretLeft';
import { CaretRightIcon } from 'phosphor-react-native/src/icons/CaretRight';
import { CaretUpIcon } from 'phosphor-react-native/src/icons/CaretUp';
import { ChartBarIcon } from 'phosphor-react-native/src/icons/ChartBar';
import { ChatCircleTextIcon } from 'phosphor-react-native/src/icons/ChatCircleText';
import { CheckIcon } from 'phosphor-react-native/src/icons/Check';
import { ClockIcon } from 'phosphor-react-native/src/icons/Clock';
import { DesktopTowerIcon } from 'phosphor-react-native/src/icons/DesktopTower';
import { ExportIcon } from 'phosphor-react-native/src/icons/Export';
import { EyeIcon } from 'phosphor-react-native/src/icons/Eye';
import { EyeClosedIcon } from 'phosphor-react-native/src/icons/EyeClosed';
import { EyeSlashIcon } from 'phosphor-react-native/src/icons/EyeSlash';
import { GaugeIcon } from 'phosphor-react-native/src/icons/Gauge';
import { GearIcon } from 'phosphor-react-native/src/icons/Gear';
import { HouseSimpleIcon } from 'phosphor-react-native/src/icons/HouseSimple';
import { KeyIcon } from 'phosphor-react-native/src/icons/Key';
import { LightningIcon } from 'phosphor-react-native/src/icons/Lightning';
import { ListIcon } from 'phosphor-react-native/src/icons/List';
import { LockIcon } from 'phosphor-react-native/src/icons/Lock';
import { MagnifyingGlassIcon } from 'phosphor-react-native/src/icons/MagnifyingGlass';
import { MapPinIcon } from 'phosphor-react-native/src/icons/MapPin';
import { PencilIcon } from 'phosphor-react-native/src/icons/Pencil';
import { PlugsConnectedIcon } from 'phosphor-react-native/src/icons/PlugsConnected';
import { PlusIcon } from 'phosphor-react-native/src/icons/Plus';
import { ProhibitIcon } from 'phosphor-react-native/src/icons/Prohibit';
import { ProhibitInsetIcon } from 'phosphor-react-native/src/icons/ProhibitInset';
import { ShareNetworkIcon } from 'phosphor-react-native/src/icons/ShareNetwork';
import { StackIcon } from 'phosphor-react-native/src/icons/Stack';
import { TrashIcon } from 'phosphor-react-native/src/icons/Trash';
import { TreeStructureIcon } from 'phosphor-react-native/src/icons/TreeStructure';
import { UploadSimpleIcon } from 'phosphor-react-native/src/icons/UploadSimple';
import { UsersThreeIcon } from 'phosphor-react-native/src/icons/UsersThree';
import { WifiHighIcon } from 'phosphor-react-native/src/icons/WifiHigh';
import { XIcon } from 'phosphor-react-native/src/icons/X';
import { XCircleIcon } from 'phosphor-react-native/src/icons/XCircle';
import { SkeldraIcon } from './SkeldraIcon';

/** Each icon is imported separately, because the whole set contains some 1,500. */
export const pictograms = {
  Archive: ArchiveIcon,
  ArrowLeft: ArrowLeftIcon,
  ArrowSquareIn: ArrowSquareInIcon,
  ArrowUp: ArrowUpIcon,
  ArrowsDownUp: ArrowsDownUpIcon,
  ArrowsLeftRight: ArrowsLeftRightIcon,
  Barcode: BarcodeIcon,
  Bell: BellIcon,
  BellSimple: BellSimpleIcon,
  Broadcast: BroadcastIcon,
  Bug: BugIcon,
  Cards: CardsIcon,
  CaretDown: CaretDownIcon,
  CaretLeft: CaretLeftIcon,
  CaretRight: CaretRightIcon,
  CaretUp: CaretUpIcon,
  ChartBar: ChartBarIcon,
  ChatCircleText: ChatCircleTextIcon,
  Check: CheckIcon,
  Clock: ClockIcon,
  DesktopTower: DesktopTowerIcon,
  Export: ExportIcon,
  Eye: EyeIcon,
  EyeClosed: EyeClosedIcon,
  EyeSlash: EyeSlashIcon,
  Gauge: GaugeIcon,
  Gear: GearIcon,
  HouseSimple: HouseSimpleIcon,
  Key: KeyIcon,
  Lightning: LightningIcon,
  List: ListIcon,
  Lock: LockIcon,
  MagnifyingGlass: MagnifyingGlassIcon,
  MapPin: MapPinIcon,
  Pencil: PencilIcon,
  PlugsConnected: PlugsConnectedIcon,
  Plus: PlusIcon,
  Prohibit: ProhibitIcon,
  ProhibitInset: ProhibitInsetIcon,
  ShareNetwork: ShareNetworkIcon,
  Skeldra: SkeldraIcon,
  Stack: StackIcon,
  Trash: TrashIcon,
  TreeStructure: TreeStructureIcon,
  UploadSimple: UploadSimpleIcon,
  UsersThree: UsersThreeIcon,
  WifiHigh: WifiHighIcon,
  X: XIcon,
  XCircle: XCircleIcon,
};

/**
 * Taken from the object itself, so the names and the components can't drift apart: `'Gear'`
 * compiles and `'Gears'` doesn't, and removing an entry makes the code that names it fail to
 * compile. This works because the object has no type annotation; declaring it as a record with
 * string keys would widen this type to any string and lose the check. The type exists only at
 * compile time, so a name that arrives as data must be checked against the keys before it is used
 * for a lookup.
 */
export type PictogramName = keyof typeof pictograms;
