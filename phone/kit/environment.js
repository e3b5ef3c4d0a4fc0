const PhoneEnvironment = require('../../scripts/jest/phoneEnvironment');

module.exports = class extends PhoneEnvironment {
  constructor(...context) {
    super(...context);
    for (const name of ['setTimeout', 'setInterval']) {
      const start = this.global[name];
      // On phones, a timer's id is a number, not an object as in Node.
      this.global[name] = (...timer) => Number(start(...timer));
    }
  }
};
