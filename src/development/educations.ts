/** How far somebody has studied, in the order in which it is offered. */
export const educations =
  `博士研究生 硕士研究生 硕士生班 中央党校研究生 省（区、市）委党校研究生 大学 大专 大学普通班 第二学士学位班
  中央党校大学 省（区、市）委党校大学 中央党校大专 省（区、市）委党校大专 中等专科 职业高中 技工学校 普通高中 初中 小学 其他`.split(
    /\s+/,
  )
