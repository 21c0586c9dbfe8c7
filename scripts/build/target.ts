import app from '../../package.json' with { type: 'json' }

/** The oldest supported browsers, by the names that the bundler uses. */
export const target = app.browserslist.map(browser => browser.replace('ios_saf', 'ios').replace(' ', ''))
