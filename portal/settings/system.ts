/** The section "system": switches, texts and numbers by group. */
export const system = {
  website: { website_name: '澜江房产' },
  control: { im_switch: '1' },
  ios: { ios_checked: '0' },
  android: { android_checked: '0' },
}
