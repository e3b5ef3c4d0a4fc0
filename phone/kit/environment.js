const PhoneEnvironment = require('../../scripts/jest/phoneEnvironment');

module.exports = class extends PhoneEnvironment {
  constructor(...context) {
    super(...context);
    for (const name of ['setTimeout', 'setInterval']) {
      const start = this.global[name];
      // A number, as on a phone.
      this.global[name] = (...timer) => Number(start(...timer));
    }
  }
};
