import app from '../../package.json' with { type: 'json' }

/** The oldest browsers that the app is for, by the bundler's names. */
export const target = app.browserslist.map(browser => browser.replace('ios_saf', 'ios').replace(' ', ''))
