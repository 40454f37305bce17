/** Gives a record a member that is made when it is first read. */
export function defineLazily<Value>(record: object, key: string, make: () => Value) {
  Object.defineProperty(record, key, {
    enumerable: true,
    configurable: true,
    get() {
      const value = make();
      Object.defineProperty(record, key, { value, enumerable: true });
      return value;
    },
  });
}
