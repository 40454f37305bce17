export { TIAN_GAN_LIST, WU_XING_LIST } from '../Bazi';
