const PhoneEnvironment = require('../../scripts/jest/phoneEnvironment');

module.exports = class extends PhoneEnvironment {
  constructor(...context) {
    super(...context);
    for (const name of ['setTimeout', 'setInterval']) {
      const start = this.global[name];
      // Phones identify a timer by a number, not by an object as Node does.
      this.global[name] = (...timer) => Number(start(...timer));
    }
  }
};
