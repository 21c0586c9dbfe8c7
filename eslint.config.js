import stylistic from '@stylistic/eslint-plugin'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** The layers of the app, top first: a file may import its own layer and those below it. */
const LAYERS = ['pages|sub', 'components', 'composables', 'utils', 'shell']

const forbid = (files, folders, message) => ({
  files,
  rules: {
    'no-restricted-imports': ['error', {
      patterns: [{ regex: `^(@/|(\\.\\./)+)(src/)?(${folders.join('|')})(/|$)`, message }],
    }],
  },
})

const arrows = LAYERS.slice(1).map((layer, at) => forbid(
  [`src/${layer}/**`],
  // the phone knows nothing of exams, settings or the service
  layer === 'shell' ? [...LAYERS.slice(0, at + 1), 'api', 'config', 'manifest'] : LAYERS.slice(0, at + 1),
  `src/${layer} may not know the layers above it.`,
))

export default ts.config(
  { ignores: ['dist', 'node_modules', 'test-results', 'playwright-report', '.data'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  stylistic.configs.customize({ semi: false, quotes: 'single', braceStyle: '1tbs', arrowParens: false }),
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/max-attributes-per-line': ['error', { singleline: 5 }],
      'vue/singleline-html-element-content-newline': 'off',
      'vue/no-v-html': 'error',
      'vue/require-default-prop': 'off',
      'vue/html-self-closing': ['error', { html: { void: 'never' } }],
      'no-console': 'error',
      '@stylistic/list-style': 'off',
    },
  },
  ...arrows,
  forbid(['src/api/**'], ['pages', 'sub', 'components', 'composables', 'utils', 'shell', 'config'], 'src/api is shared with the service and stands alone.'),
  forbid(['service/**'], ['pages', 'sub', 'components', 'composables', 'utils', 'shell', 'config'], 'The service knows only src/api.'),
  { files: ['service/**', 'scripts/**', 'src/shell/log.ts'], rules: { 'no-console': 'off' } },
)
