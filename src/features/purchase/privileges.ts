/** Something that a purchase includes, with its picture. */
export interface Privilege {
  name: string
  image: string
}

export const privilege = (name: string, picture: string): Privilege => ({ name, image: `/exam/equity_${picture}.png` })

/** Things that a membership or a study package includes besides questions. */
export const STUDY_PRIVILEGES = [
  privilege('视频课程', 'spkc'),
  privilege('考点精讲', 'kdjj'),
  privilege('备考攻略', 'bkgl'),
  privilege('真题透析', 'zttx'),
  privilege('应试技巧', 'ysjq'),
]
