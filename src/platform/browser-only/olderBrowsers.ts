// The gesture library calls these two methods, which browsers have had since 2024. In older ones, the filters and the shop
// selector would end in the error screen.

Set.prototype.intersection ??= function (other) {
  return new Set([...this].filter(value => other.has(value)))
}
Set.prototype.difference ??= function (other) {
  return new Set([...this].filter(value => !other.has(value)))
}
