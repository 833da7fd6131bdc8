/** The colours of one drawing: the light-grey set is for dark backgrounds. */
export interface ArtColors {
  line: string;
  paper: string;
  shade: string;
  accent: string;
  accentSoft: string;
  wave: string;
  waveSoft: string;
}

export const plain: ArtColors = {
  line: '#213A44',
  paper: '#FFFFFF',
  shade: '#F1F2FB',
  accent: '#6665F6',
  accentSoft: '#D9D9FD',
  wave: '#1FB6A6',
  waveSoft: '#CFF1EC',
};

export const lightGray: ArtColors = {
  line: '#D5DADF',
  paper: '#3A424B',
  shade: '#2B3138',
  accent: '#A9B1BA',
  accentSoft: '#5A636D',
  wave: '#E4E8EC',
  waveSoft: '#6B747E',
};
