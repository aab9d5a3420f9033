export const en = {
  'common.annual': 'Annual',
  'common.approve': 'Approve',
  'common.history': 'History',
  'common.my_day': 'My day',
  'common.needs_you': 'Waiting for you',
  'common.optional': 'optional',
  'common.reject': 'Reject',
  'common.required': 'required',
  'common.unlock_with_face_id': 'Unlock with your face',
  'common.updated_date_at_time': 'Updated {{day}} {{month}} at {{time}}',
  'common.updated_today_at_n1': 'Updated today at {{time}}',
  'common.updated_yesterday_at_time': 'Updated yesterday at {{time}}',
  'common.use_password_instead': 'Use your password',
  'common.waiting_to_send': 'Waiting to send',
  'common.yesterday': 'Yesterday',

  'common.month_1': 'January',
  'common.month_2': 'February',
  'common.month_3': 'March',
  'common.month_4': 'April',
  'common.month_5': 'May',
  'common.month_6': 'June',
  'common.month_7': 'July',
  'common.month_8': 'August',
  'common.month_9': 'September',
  'common.month_10': 'October',
  'common.month_11': 'November',
  'common.month_12': 'December',

  'common.month_chip_1': 'Jan',
  'common.month_chip_2': 'Feb',
  'common.month_chip_3': 'Mar',
  'common.month_chip_4': 'Apr',
  'common.month_chip_5': 'May',
  'common.month_chip_6': 'Jun',
  'common.month_chip_7': 'Jul',
  'common.month_chip_8': 'Aug',
  'common.month_chip_9': 'Sep',
  'common.month_chip_10': 'Oct',
  'common.month_chip_11': 'Nov',
  'common.month_chip_12': 'Dec',

  'common.weekday_1': 'Sunday',
  'common.weekday_2': 'Monday',
  'common.weekday_3': 'Tuesday',
  'common.weekday_4': 'Wednesday',
  'common.weekday_5': 'Thursday',
  'common.weekday_6': 'Friday',
  'common.weekday_7': 'Saturday',

  'common.weekday_short_1': 'Sun',
  'common.weekday_short_2': 'Mon',
  'common.weekday_short_3': 'Tue',
  'common.weekday_short_4': 'Wed',
  'common.weekday_short_5': 'Thu',
  'common.weekday_short_6': 'Fri',
  'common.weekday_short_7': 'Sat',

  'common.weekday_chip_1': 'Sun',
  'common.weekday_chip_2': 'Mon',
  'common.weekday_chip_3': 'Tue',
  'common.weekday_chip_4': 'Wed',
  'common.weekday_chip_5': 'Thu',
  'common.weekday_chip_6': 'Fri',
  'common.weekday_chip_7': 'Sat',

  // what a list is filtered by
  'common.all': 'All',
  'common.field': 'Field',
  'common.hr': 'HR',
  'common.company': 'Company',
  'common.system': 'Tarvo',

  // what employees ask for
  'common.leave_kind_annual': 'Annual leave',
  'common.leave_kind_unpaid': 'Unpaid leave',
  'common.leave_kind_work_leave': 'Business leave',
  'common.leave_kind_work_day_off': 'Worked day off',
  'common.leave_kind_long': 'Long leave',
  'common.leave_kind_brand_off': 'Brand day off',
  'common.leave_kind_sick': 'Sick leave',
  'common.leave_kind_special_marriage': 'Marriage leave',
  'common.leave_kind_special_death': 'Bereavement leave',
  'common.leave_kind_special_accident': 'Accident leave',
  'common.hr_request_kind_work_certificate': 'Work certificate',
  'common.hr_request_kind_bonus_change': 'Bonus change',
  'common.hr_request_kind_salary_certificate': 'Salary certificate',
  'common.hr_request_kind_employment_letter': 'Employment letter',
  'common.hr_request_kind_experience_letter': 'Experience letter',
  'common.hr_request_kind_data_correction': 'Data correction',
  'common.hr_request_kind_other': 'Other request',
  'common.bonus_kind_samples': 'Free samples',
  'common.bonus_kind_bonus': 'Bonus',

  'common.main_navigation': 'Main sections',
  'common.tab_inbox_unread_a11y_one': 'Inbox, {{count}} new',
  'common.tab_inbox_unread_a11y_other': 'Inbox, {{count}} new',

  'common.launch_welcome': 'Welcome to Tarvo',
  'common.launch_welcome_back': 'Welcome back',

  'common.tarvo_logo': 'Tarvo logo',

  // text field and task frame
  'common.cancel': 'Cancel',
  'common.back': 'Back',

  // the places of the app, and what notifications are sorted by
  'common.today': 'Today',
  'common.services': 'Services',
  'common.inbox': 'Inbox',
  'common.me': 'Me',
  'common.payroll': 'Payroll',
  'common.company_news': 'Company news',
  'common.doctor_events': 'Doctor events',
  'common.roundtables_and_launches': 'Roundtables and launches',
};

declare module './i18n' {
  interface Catalogue {
    'core/lang': typeof en;
  }
}
