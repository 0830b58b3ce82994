export function keepLaunchScreen() {}
export function hideLaunchScreen() {}
