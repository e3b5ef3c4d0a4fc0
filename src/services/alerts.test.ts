/*
 * Checks who draws an alert while hosts are registered and removed.
 */
import { Alert } from 'react-native';
import { type AlertRequest, registerHost, showAlert } from './alerts';

test('the most recently registered host draws the alerts, and the platform if there is no host', () => {
  const platform = jest.spyOn(Alert, 'alert').mockImplementation();
  const [first, second]: AlertRequest[][] = [[], []];

  showAlert('Nobody is there', undefined, []);
  // Undefined and not an empty list, which would leave Android's dialog without any button.
  expect(platform).toHaveBeenCalledWith('Nobody is there', undefined, undefined, { cancelable: true });

  const removeFirst = registerHost((request) => first?.push(request));
  const removeSecond = registerHost((request) => second?.push(request));
  showAlert('To the second');
  // Called twice on purpose: the second call must not remove the first host too, which has to get
  // the next alert.
  removeSecond();
  removeSecond();
  showAlert('To the first', 'Text');
  removeFirst();
  showAlert('Nobody again');

  // Ids are only counted for alerts that a host gets. The platform drew the very first one, so
  // these start at 0.
  expect(second).toEqual([{ id: 0, title: 'To the second' }]);
  expect(first).toEqual([{ id: 1, title: 'To the first', message: 'Text' }]);
  expect(platform).toHaveBeenCalledTimes(2);
});
