// One picture each, so that nothing but these countries is loaded.
import AE from 'country-flag-icons/string/1x1/AE'
import AL from 'country-flag-icons/string/1x1/AL'
import AM from 'country-flag-icons/string/1x1/AM'
import AR from 'country-flag-icons/string/1x1/AR'
import AT from 'country-flag-icons/string/1x1/AT'
import AU from 'country-flag-icons/string/1x1/AU'
import AZ from 'country-flag-icons/string/1x1/AZ'
import BA from 'country-flag-icons/string/1x1/BA'
import BD from 'country-flag-icons/string/1x1/BD'
import BE from 'country-flag-icons/string/1x1/BE'
import BG from 'country-flag-icons/string/1x1/BG'
import BH from 'country-flag-icons/string/1x1/BH'
import BO from 'country-flag-icons/string/1x1/BO'
import BR from 'country-flag-icons/string/1x1/BR'
import BY from 'country-flag-icons/string/1x1/BY'
import CA from 'country-flag-icons/string/1x1/CA'
import CH from 'country-flag-icons/string/1x1/CH'
import CI from 'country-flag-icons/string/1x1/CI'
import CL from 'country-flag-icons/string/1x1/CL'
import CN from 'country-flag-icons/string/1x1/CN'
import CO from 'country-flag-icons/string/1x1/CO'
import CR from 'country-flag-icons/string/1x1/CR'
import CY from 'country-flag-icons/string/1x1/CY'
import CZ from 'country-flag-icons/string/1x1/CZ'
import DE from 'country-flag-icons/string/1x1/DE'
import DK from 'country-flag-icons/string/1x1/DK'
import DZ from 'country-flag-icons/string/1x1/DZ'
import EC from 'country-flag-icons/string/1x1/EC'
import EE from 'country-flag-icons/string/1x1/EE'
import EG from 'country-flag-icons/string/1x1/EG'
import ES from 'country-flag-icons/string/1x1/ES'
import FI from 'country-flag-icons/string/1x1/FI'
import FO from 'country-flag-icons/string/1x1/FO'
import FR from 'country-flag-icons/string/1x1/FR'
import GB from 'country-flag-icons/string/1x1/GB'
import GE from 'country-flag-icons/string/1x1/GE'
import GI from 'country-flag-icons/string/1x1/GI'
import GR from 'country-flag-icons/string/1x1/GR'
import GT from 'country-flag-icons/string/1x1/GT'
import HK from 'country-flag-icons/string/1x1/HK'
import HN from 'country-flag-icons/string/1x1/HN'
import HR from 'country-flag-icons/string/1x1/HR'
import HU from 'country-flag-icons/string/1x1/HU'
import ID from 'country-flag-icons/string/1x1/ID'
import IE from 'country-flag-icons/string/1x1/IE'
import IL from 'country-flag-icons/string/1x1/IL'
import IN from 'country-flag-icons/string/1x1/IN'
import IR from 'country-flag-icons/string/1x1/IR'
import IS from 'country-flag-icons/string/1x1/IS'
import IT from 'country-flag-icons/string/1x1/IT'
import JM from 'country-flag-icons/string/1x1/JM'
import JO from 'country-flag-icons/string/1x1/JO'
import JP from 'country-flag-icons/string/1x1/JP'
import KE from 'country-flag-icons/string/1x1/KE'
import KR from 'country-flag-icons/string/1x1/KR'
import KW from 'country-flag-icons/string/1x1/KW'
import KZ from 'country-flag-icons/string/1x1/KZ'
import LB from 'country-flag-icons/string/1x1/LB'
import LT from 'country-flag-icons/string/1x1/LT'
import LU from 'country-flag-icons/string/1x1/LU'
import LV from 'country-flag-icons/string/1x1/LV'
import MA from 'country-flag-icons/string/1x1/MA'
import MD from 'country-flag-icons/string/1x1/MD'
import ME from 'country-flag-icons/string/1x1/ME'
import MK from 'country-flag-icons/string/1x1/MK'
import MT from 'country-flag-icons/string/1x1/MT'
import MX from 'country-flag-icons/string/1x1/MX'
import MY from 'country-flag-icons/string/1x1/MY'
import NI from 'country-flag-icons/string/1x1/NI'
import NL from 'country-flag-icons/string/1x1/NL'
import NO from 'country-flag-icons/string/1x1/NO'
import NZ from 'country-flag-icons/string/1x1/NZ'
import OM from 'country-flag-icons/string/1x1/OM'
import PA from 'country-flag-icons/string/1x1/PA'
import PE from 'country-flag-icons/string/1x1/PE'
import PH from 'country-flag-icons/string/1x1/PH'
import PK from 'country-flag-icons/string/1x1/PK'
import PL from 'country-flag-icons/string/1x1/PL'
import PS from 'country-flag-icons/string/1x1/PS'
import PT from 'country-flag-icons/string/1x1/PT'
import PY from 'country-flag-icons/string/1x1/PY'
import QA from 'country-flag-icons/string/1x1/QA'
import RO from 'country-flag-icons/string/1x1/RO'
import RS from 'country-flag-icons/string/1x1/RS'
import RU from 'country-flag-icons/string/1x1/RU'
import SA from 'country-flag-icons/string/1x1/SA'
import SE from 'country-flag-icons/string/1x1/SE'
import SG from 'country-flag-icons/string/1x1/SG'
import SK from 'country-flag-icons/string/1x1/SK'
import SV from 'country-flag-icons/string/1x1/SV'
import TH from 'country-flag-icons/string/1x1/TH'
import TN from 'country-flag-icons/string/1x1/TN'
import TR from 'country-flag-icons/string/1x1/TR'
import TT from 'country-flag-icons/string/1x1/TT'
import TZ from 'country-flag-icons/string/1x1/TZ'
import UA from 'country-flag-icons/string/1x1/UA'
import UG from 'country-flag-icons/string/1x1/UG'
import US from 'country-flag-icons/string/1x1/US'
import UY from 'country-flag-icons/string/1x1/UY'
import UZ from 'country-flag-icons/string/1x1/UZ'
import VE from 'country-flag-icons/string/1x1/VE'
import VN from 'country-flag-icons/string/1x1/VN'
import ZA from 'country-flag-icons/string/1x1/ZA'
import ZW from 'country-flag-icons/string/1x1/ZW'
import england from 'country-flag-icons/string/1x1/GB-ENG'
import scotland from 'country-flag-icons/string/1x1/GB-SCT'
import wales from 'country-flag-icons/string/1x1/GB-WLS'
import kosovo from 'country-flag-icons/string/1x1/XK'
import type { DrawnFlag } from './FlagIconModel'

/** Drawings of the flags, as SVG. */
export const flagPictures: Record<DrawnFlag, string> = {
  AE,
  AL,
  AM,
  AR,
  AT,
  AU,
  AZ,
  BA,
  BD,
  BE,
  BG,
  BH,
  BO,
  BR,
  BY,
  CA,
  CH,
  CI,
  CL,
  CN,
  CO,
  CR,
  CY,
  CZ,
  DE,
  DK,
  DZ,
  EC,
  EE,
  EG,
  ES,
  FI,
  FO,
  FR,
  GB,
  GE,
  GI,
  GR,
  GT,
  HK,
  HN,
  HR,
  HU,
  ID,
  IE,
  IL,
  IN,
  IR,
  IS,
  IT,
  JM,
  JO,
  JP,
  KE,
  KR,
  KW,
  KZ,
  LB,
  LT,
  LU,
  LV,
  MA,
  MD,
  ME,
  MK,
  MT,
  MX,
  MY,
  NI,
  NL,
  NO,
  NZ,
  OM,
  PA,
  PE,
  PH,
  PK,
  PL,
  PS,
  PT,
  PY,
  QA,
  RO,
  RS,
  RU,
  SA,
  SE,
  SG,
  SK,
  SV,
  TH,
  TN,
  TR,
  TT,
  TZ,
  UA,
  UG,
  US,
  UY,
  UZ,
  VE,
  VN,
  ZA,
  ZW,
  england,
  scotland,
  wales,
  kosovo,
}
