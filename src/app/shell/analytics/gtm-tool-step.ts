/** How far the member is in a task. */
export enum GtmToolStep {
  START = 'Start',
  END = 'End',
  INTERMEDIATE = 'Intermediate',
  ONE = '1',
  TWO = '2',
  THREE = '3',
  FOUR = '4',
  FIVE = '5',
  SIX = '6',
  SEVEN = '7',
  EIGHT = '8',
  NINE = '9',
  CANCEL = 'Cancelation',
  LEAVE = 'Leave',
  THREE_DOT_ONE = '3.1',
}
