/*
 * Maps the names that screens ask for to the components that draw them. The table is built once
 * while the module loads: the finished hardware pictures are first wrapped in components, then
 * spread into the table ahead of the named icons. Because of that order, a named icon would
 * replace a hardware picture with the same key. A lookup passes no props itself; the caller
 * renders the component it gets and hands over the icon props, of which each component reads what
 * it needs. Two names may share one component, as blinkingLED and solidLED do, so the table alone
 * does not tell them apart.
 */
import type { ComponentType } from 'react';
import CameraIcon from './glyphs/CameraIcon';
import CheckedCircleFilled from './glyphs/CheckedCircleFilled';
import CheckmarkIcon from './glyphs/CheckmarkIcon';
import GlobeIcon from './glyphs/GlobeIcon';
import HamburgerIcon from './glyphs/HamburgerIcon';
import LEDIcon from './glyphs/LEDIcon';
import MalwareIcon from './glyphs/MalwareIcon';
import QuellonCameraIcon from './glyphs/QuellonCameraIcon';
import QuellonCellularGatewayIcon from './glyphs/QuellonCellularGatewayIcon';
import QuellonEnvironmentalIcon from './glyphs/QuellonEnvironmentalIcon';
import QuellonNegativeIcon from './glyphs/QuellonNegativeIcon';
import QuellonOrvantaIcon from './glyphs/QuellonOrvantaIcon';
import QuellonSecurityIcon from './glyphs/QuellonSecurityIcon';
import QuellonSwitchIcon from './glyphs/QuellonSwitchIcon';
import QuellonWirelessIcon from './glyphs/QuellonWirelessIcon';
import HardwareIllustrations from './hardware';
import type { NamedIconProps } from './iconProps';
import ArrowBackIcon from './icons/ArrowBackIcon';
import Backward10Icon from './icons/Backward10Icon';
import ChartIcon from './icons/ChartIcon';
import ChevronLeftIcon from './icons/ChevronLeftIcon';
import CloseIcon from './icons/CloseIcon';
import CloudIcon from './icons/CloudIcon';
import DewarpIcon from './icons/DewarpIcon';
import ExitFullScreenIcon from './icons/ExitFullScreenIcon';
import ExportIcon from './icons/ExportIcon';
import FailedToLoadIcon from './icons/FailedToLoadIcon';
import Forward10Icon from './icons/Forward10Icon';
import FullScreenIcon from './icons/FullScreenIcon';
import InfoIcon from './icons/InfoIcon';
import KebabIcon from './icons/KebabIcon';
import LanIcon from './icons/LanIcon';
import ListIcon from './icons/ListIcon';
import LogsIcon from './icons/LogsIcon';
import MotionSearchIcon from './icons/MotionSearchIcon';
import MutedIcon from './icons/MutedIcon';
import PauseIcon from './icons/PauseIcon';
import PeopleFilterIcon from './icons/PeopleFilterIcon';
import PeopleFilterSelectedIcon from './icons/PeopleFilterSelectedIcon';
import PeopleQuickFilterIcon from './icons/PeopleQuickFilterIcon';
import PlaneIcon from './icons/PlaneIcon';
import PlayIcon from './icons/PlayIcon';
import SettingsIcon from './icons/SettingsIcon';
import SlidersIcon from './icons/SlidersIcon';
import SphereIcon from './icons/SphereIcon';
import ToolsIcon from './icons/ToolsIcon';
import UnmutedIcon from './icons/UnmutedIcon';
import AirIcon from './legacyIcons/AirIcon';
import AlertingIcon from './legacyIcons/AlertingIcon';
import AndroidLogoIcon from './legacyIcons/AndroidLogoIcon';
import AppleLogoIcon from './legacyIcons/AppleLogoIcon';
import ButtonIcon from './legacyIcons/ButtonIcon';
import DoorIcon from './legacyIcons/DoorIcon';
import NetworkIcon from './legacyIcons/NetworkIcon';
import NotAlertingIcon from './legacyIcons/NotAlertingIcon';
import OrvantaIcon from './legacyIcons/OrvantaIcon';
import PortOutlineIcon from './legacyIcons/PortOutlineIcon';
import PowerIcon from './legacyIcons/PowerIcon';
import SearchIcon from './legacyIcons/SearchIcon';
import TemperatureIcon from './legacyIcons/TemperatureIcon';
import VosparEmptyStateIcon from './legacyIcons/VosparEmptyStateIcon';
import VosparLoadingIcon from './legacyIcons/VosparLoadingIcon';
import VosparOffIcon from './legacyIcons/VosparOffIcon';
import VosparOnIcon from './legacyIcons/VosparOnIcon';
import VosparPowerControlIcon from './legacyIcons/VosparPowerControlIcon';
import WaterIcon from './legacyIcons/WaterIcon';
import WifiIcon from './legacyIcons/WifiIcon';
import WindowsLogoIcon from './legacyIcons/WindowsLogoIcon';
import WirelessIcon from './legacyIcons/WirelessIcon';

/**
 * The undefined in the value type makes callers handle a name that has no entry, since a plain
 * Record would claim that every string leads to a component. All fields of NamedIconProps are
 * optional, so a component listed here must cope with missing props. One that takes no props, such
 * as ArrowBackIcon, fits the type too and drops whatever it is given. Hardware entries such as
 * QW15Online get their wrapper function at load time and not during a render; the component
 * therefore stays the same between renders, and React does not unmount and rebuild the picture.
 */
type IconTable = Record<string, ComponentType<NamedIconProps> | undefined>;

/** Pictures of hardware ignore the icon props: they fill their box, and their colours are fixed. */
const hardware: IconTable = Object.fromEntries(
  Object.entries(HardwareIllustrations).map(([name, picture]) => [name, () => picture]),
);

/** The app's own icons and hardware drawings, by the names that screens ask for. */
export const iconTable: IconTable = {
  ...hardware,
  'arrow-back': ArrowBackIcon,
  'backward-10': Backward10Icon,
  'forward-10': Forward10Icon,
  pause: PauseIcon,
  play: PlayIcon,
  'failed-to-load': FailedToLoadIcon,
  'yf-chevron-left': ChevronLeftIcon,
  'close-thin': CloseIcon,
  info: InfoIcon,
  logs: LogsIcon,
  'motion-search': MotionSearchIcon,
  muted: MutedIcon,
  unmuted: UnmutedIcon,
  settings: SettingsIcon,
  'sliders-camera': SlidersIcon,
  tools: ToolsIcon,
  dewarp: DewarpIcon,
  export: ExportIcon,
  'exit-full-screen': ExitFullScreenIcon,
  'full-screen': FullScreenIcon,
  plane: PlaneIcon,
  kebab: KebabIcon,
  sphere: SphereIcon,
  cloud: CloudIcon,
  lan: LanIcon,
  'people-filter': PeopleFilterIcon,
  'people-filter-selected': PeopleFilterSelectedIcon,
  'people-quick-filter': PeopleQuickFilterIcon,
  camera: CameraIcon,
  chart: ChartIcon,
  list: ListIcon,
  checkedCircleFilled: CheckedCircleFilled,
  checkmark: CheckmarkIcon,
  hamburger: HamburgerIcon,
  blinkingLED: LEDIcon,
  solidLED: LEDIcon,
  'lumo-globe': GlobeIcon,
  'lumo-malware': MalwareIcon,
  quellonCamera: QuellonCameraIcon,
  quellonWireless: QuellonWirelessIcon,
  quellonSwitch: QuellonSwitchIcon,
  quellonCellularGateway: QuellonCellularGatewayIcon,
  quellonOrvanta: QuellonOrvantaIcon,
  quellonEnvironmental: QuellonEnvironmentalIcon,
  quellonSecurity: QuellonSecurityIcon,
  quellonNegative: QuellonNegativeIcon,
  network: NetworkIcon,
  wired: PortOutlineIcon,
  'lumo-search': SearchIcon,
  air: AirIcon,
  button: ButtonIcon,
  door: DoorIcon,
  power: PowerIcon,
  temperature: TemperatureIcon,
  water: WaterIcon,
  alerting: AlertingIcon,
  'not-alerting': NotAlertingIcon,
  'vospar-empty': VosparEmptyStateIcon,
  'vospar-on': VosparOnIcon,
  'vospar-off': VosparOffIcon,
  'vospar-loading': VosparLoadingIcon,
  'power-control': VosparPowerControlIcon,
  'apple-logo': AppleLogoIcon,
  'android-logo': AndroidLogoIcon,
  'windows-logo': WindowsLogoIcon,
  orvanta: OrvantaIcon,
  wifi: WifiIcon,
  wireless: WirelessIcon,
};
