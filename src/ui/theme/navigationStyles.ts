import { createStyle } from './resolveStyle'

/** For the headers that navigators render. */
export const themedNavigationStyles = createStyle({
  headerTintColor: { color: 'white' },
  headerStyle: {
    backgroundColor: '@themedNavigationHeaderBackground',
    flexDirection: 'row',
    height: '@themedNavigationHeaderHeight',
  },
  leftHandContainer: { flex: 0.15, justifyContent: 'center', alignItems: 'flex-start' },
  titleContainer: { flex: 0.7, justifyContent: 'center', alignItems: 'center' },
  rightHandContainer: { flex: 0.15, justifyContent: 'center', alignItems: 'center' },
  headerTitleStyle: { color: '@themedNavigationHeaderTitle' },
})

/** For the app's own header and bottom menu. */
export const ThemedStyles = createStyle({
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    backgroundColor: '@themedStylesHeaderBackground',
    paddingLeft: 12,
    paddingRight: 12,
    height: '@headerHeight',
  },
  bottomMenu: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    backgroundColor: '@bottomMenuBackgroundColor',
    alignItems: 'center',
    height: '@bottomMenuHeight',
    width: '100%',
    borderTopWidth: 2,
    borderTopColor: 'rgba(0,0,0,0.1)',
    paddingRight: '@bottomMenuPaddingRight',
    paddingLeft: '@bottomMenuPaddingLeft',
  },
})
