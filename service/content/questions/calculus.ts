/*
 * Supplies the questions of subject 6011 as nested records: chapter, section, knowledge point,
 * then question number. The helpers from `types` make a draft of each question from its text,
 * answer and analysis, and the choice questions also take their options. Drafts carry no ids; the
 * index of the questions derives these from the position of each chapter, section and point, and
 * from the written question number. Order and numbers are therefore data, and moving an entry
 * changes the ids that refer to it.
 */
import type { Outline } from '../types'
import { fillIn, judgement, multiple, shortAnswer, single } from '../types'

/**
 * Question numbers run on through the points of a section and restart in the next section, because
 * the id is made of section and number without the point. In 导数及其应用, the second section of the
 * first chapter (601112), question 3 gets id 60111203 and belongs to point 6011122. Reusing 3
 * under 求导 would give two questions the same id. Add new questions with the next free number of
 * the section, and new chapters, sections or points at the end.
 */
export const calculus: Outline = {
  极限与微分: {
    极限与连续: {
      极限: {
        1: single(
          '当x→0时，(sin 3x)/x的极限是（ ）。',
          ['0', '1/3', '1', '3'],
          'D',
          '当x→0时sin 3x与3x是等价无穷小，所以极限为3。',
          { year: 2026, difficulty: 1, commentary: 'x→0时，sin、tan都可以<b>只留里面的式子</b>；只在乘除中替换。' },
        ),
        2: single(
          '当x→∞时，(1＋2/x)<sup>x</sup>的极限是（ ）。',
          ['1', 'e', 'e<sup>2</sup>', '∞'],
          'C',
          '令t＝x/2，原式＝[(1＋1/t)<sup>t</sup>]<sup>2</sup>，由重要极限得e<sup>2</sup>。',
          { year: 2025, isPremium: true },
        ),
        3: fillIn(
          '当x→1时，(x<sup>2</sup>－1)/(x－1)的极限是______。',
          ['2'],
          'x≠1时可约去公因式x－1，得x＋1，其极限为2。',
          { difficulty: 1 },
        ),
      },
      连续: {
        4: judgement(
          '函数在某一点连续，则它在该点一定可导。',
          'N',
          '可导必连续，连续未必可导。例如y＝∣x∣在x＝0处连续，但左右导数分别为－1和1。',
        ),
        5: single(
          'x＝0是函数f(x)＝(sin x)/x的（ ）。',
          ['跳跃间断点', '连续点', '可去间断点', '无穷间断点'],
          'C',
          '函数在x＝0处没有定义，但极限存在且等于1，补充定义后即连续，所以是可去间断点。',
          { year: 2026 },
        ),
      },
    },
    导数及其应用: {
      求导: {
        1: single(
          '函数y＝x ln x的导数是（ ）。',
          ['ln x', 'ln x＋1', '1/x', 'x＋ln x'],
          'B',
          '由乘积的求导法则，y′＝1·ln x＋x·(1/x)＝ln x＋1。',
          { year: 2025 },
        ),
        2: single(
          '曲线y＝x<sup>2</sup>在点(1, 1)处的切线方程是（ ）。',
          ['y＝2x－1', 'y＝x', 'y＝2x＋1', 'y＝－2x＋3'],
          'A',
          '切线的斜率为y′(1)＝2，由点斜式y－1＝2(x－1)，得y＝2x－1。',
          { year: 2026 },
        ),
      },
      单调性与极值: {
        3: multiple(
          '关于函数f(x)＝x<sup>3</sup>－3x的说法，正确的有（ ）。',
          ['点(0, 0)是曲线的拐点', '在x＝－1处取得极大值', '在x＝0处取得极小值', '在区间(－1, 1)内单调减少'],
          'ABD',
          'f′(x)＝3(x＋1)(x－1)，在(－1, 1)内为负、两侧为正，所以x＝－1是极大值点，x＝1是极小值点；f″(x)＝6x在x＝0两侧变号，原点是拐点。',
          { year: 2025, difficulty: 3, isPremium: true, commentary: '一阶导数定<b>增减与极值</b>，二阶导数定<b>凹凸与拐点</b>。' },
        ),
        4: judgement(
          '可导函数的驻点一定是极值点。',
          'N',
          '导数为零只是必要条件。例如y＝x<sup>3</sup>在x＝0处导数为零，但函数单调增加，没有极值。',
        ),
      },
    },
  },
  积分: {
    一元函数积分: {
      不定积分: {
        1: single(
          '不定积分∫cos 2x dx等于（ ）。',
          ['2 sin 2x＋C', '－(sin 2x)/2＋C', 'sin 2x＋C', '(sin 2x)/2＋C'],
          'D',
          '凑微分得(1/2)∫cos 2x d(2x)＝(sin 2x)/2＋C，可以求导验证。',
          { year: 2026 },
        ),
        2: shortAnswer(
          '求不定积分∫x e<sup>x</sup> dx。',
          '用分部积分法：原式＝x·e<sup>x</sup>－∫e<sup>x</sup> dx＝(x－1)e<sup>x</sup>＋C。',
          '被积函数是幂函数与指数函数的乘积时，取幂函数为u，求导后次数降低。',
          { isPremium: true },
        ),
      },
      定积分: {
        3: single(
          '函数x<sup>3</sup>cos x在区间[－1, 1]上的定积分等于（ ）。',
          ['0', '1', '2', '4'],
          'A',
          '被积函数是连续的奇函数，积分区间关于原点对称，所以积分为0。',
          { year: 2025, difficulty: 1, commentary: '区间对称先看奇偶：<b>偶倍奇零</b>。' },
        ),
        4: single(
          '曲线y＝x<sup>2</sup>与直线y＝x所围图形的面积是（ ）。',
          ['1/12', '1/6', '1/3', '1/2'],
          'B',
          '两线交于x＝0和x＝1，面积为x－x<sup>2</sup>在[0, 1]上的积分，即1/2－1/3＝1/6。',
          { year: 2026, difficulty: 3, isPremium: true },
        ),
      },
    },
  },
}
