import { SITE_NAME } from './pages'
import { CITY } from './places'

const subjects = {
  indexIndex: `${CITY}买房租房`,
  housesList: `${CITY}新房`,
  saleList: `${CITY}二手房`,
  rentList: `${CITY}租房`,
  saleXiaoquList: `${CITY}小区`,
  housesNewsList: `${CITY}楼市资讯`,
  housesMapIndex: '地图找新房',
  saleMapIndex: '地图找二手房',
  rentMapIndex: '地图找租房',
  housesCalculateCalculate: '房贷计算器',
  housesPricePrice: `${CITY}房价`,
  commonAboutAbout: '关于我们',
  commonContactContact: '联系我们',
  mainLoginLogin: '登录',
  mainRegister: '注册',
}

/** The section "seo": the texts of a page for search engines and shared links, by route name. */
export const seo = Object.fromEntries(
  Object.entries(subjects).map(([route, subject]) => [
    route,
    {
      title: `${subject} - ${SITE_NAME}`,
      keywords: `${subject},${SITE_NAME}`,
      description: `${subject}，就上${SITE_NAME}。`,
    },
  ]),
)
