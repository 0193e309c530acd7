/** A reporter for Vitest that tells the process which started it how far the tests are. */
const tell = (file, message = {}) => process.send({ file: file.relativeModuleId, ...message });

export default class {
  onTestModuleQueued(file) {
    tell(file);
  }
  onTestCaseReady({ module, fullName }) {
    tell(module, { test: fullName, state: 'begun' });
  }
  onTestCaseResult(test) {
    tell(test.module, { test: test.fullName, state: test.result().state });
  }
  onTestModuleEnd(file) {
    tell(file, { state: 'over' });
  }
}
