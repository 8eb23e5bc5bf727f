import { CmsPageView } from './CmsPageView'

export const HomeScreen = () => <CmsPageView route="/home" />
