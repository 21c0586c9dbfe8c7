// No files import each other in a circle, not even lazily. Which folder may import which stands in eslint.config.js.
export default {
  forbidden: [{ name: 'circle', severity: 'error', from: {}, to: { circular: true } }],
  options: {
    includeOnly: '^(src|service)/',
    exclude: '\\.test\\.ts$',
    tsConfig: { fileName: 'tsconfig.json' },
    skipAnalysisNotInRules: true,
  },
}
