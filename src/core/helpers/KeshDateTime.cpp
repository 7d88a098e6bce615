#include "core/helpers/KeshDateTime.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"

#include <chrono>
#include <optional>
#include <tuple>

using namespace std::chrono;

namespace {
struct DateState {
	int32_t nextCounter = 1;
};

int32_t NextCounter() { return PerApp<DateState>().nextCounter++; }

// Drops the milliseconds; nullopt for an invalid date.
std::optional<sys_seconds> ToSeconds(const KeshDateTime& from) {
	if (from.month < 1 || from.month > 12 || from.day < 1 || from.day > 31) return std::nullopt;
	const year_month_day date{year(from.year), month(unsigned(from.month)), day(unsigned(from.day))};
	const bool isTime = from.hour >= 0 && from.hour < 24 && from.minute >= 0 && from.minute < 60 && from.second >= 0 &&
						from.second < 60;
	if (from.year < 1 || from.year > 9999 || !date.ok() || !isTime) return std::nullopt;
	return sys_days(date) + hours(from.hour) + minutes(from.minute) + seconds(from.second);
}

KeshDateTime FromSeconds(sys_seconds moment) {
	return KeshDateTime::FromSystemTime(duration_cast<milliseconds>(moment.time_since_epoch()).count());
}
} // namespace

KeshDateTime KeshDateTime::Zero() {
	KeshDateTime zero;
	zero.creationCounter = NextCounter();
	return zero;
}

KeshDateTime KeshDateTime::NowUTC() { return FromSystemTime(int64_t(Clock::Utc() * 1000)); }

KeshDateTime KeshDateTime::FromSystemTime(int64_t msSince1970) {
	const sys_time<milliseconds> moment{milliseconds(msSince1970)};
	const sys_days today = floor<days>(moment);
	const year_month_day date(today);
	const hh_mm_ss time(moment - today);
	return {int(date.year()),
			int32_t(unsigned(date.month())),
			int32_t(unsigned(date.day())),
			int32_t(time.hours().count()),
			int32_t(time.minutes().count()),
			int32_t(time.seconds().count()),
			int32_t(time.subseconds().count()),
			NextCounter()};
}

void KeshDateTime::AddTime(int hours, int minutes) {
	const auto moment = ToSeconds(*this);
	*this = moment ? FromSeconds(*moment + std::chrono::hours(hours) + std::chrono::minutes(minutes)) : Zero();
}

void KeshDateTime::SubtractHours_Clamp2SameDay(int hours) {
	const auto moment = ToSeconds(*this);
	if (!moment)
		*this = Zero();
	else if (hour > hours)
		*this = FromSeconds(*moment - std::chrono::hours(hours) - minutes(minute) - seconds(second));
}

bool KeshDateTime::IsUnset() const {
	KeshDateTime tomorrow = NowUTC();
	tomorrow.AddTime(24, 0);
	return year == 0 || IsNewerDateTimeThan(tomorrow);
}

bool KeshDateTime::IsNewerDateThan(const KeshDateTime& than) const {
	return std::tie(year, month, day) > std::tie(than.year, than.month, than.day);
}

bool KeshDateTime::IsNewerDateTimeThan(const KeshDateTime& than) const {
	return std::tie(year, month, day, hour, minute, second, ms) >
		   std::tie(than.year, than.month, than.day, than.hour, than.minute, than.second, than.ms);
}

bool KeshDateTime::IsSameDate(const KeshDateTime& than) const {
	return year == than.year && month == than.month && day == than.day;
}

bool KeshDateTime::HasEnoughTimePassed(int hours, int minutes) const {
	if (IsUnset()) return true;
	KeshDateTime due = *this;
	due.AddTime(hours, minutes);
	return due.year == 0 || NowUTC().IsNewerDateTimeThan(due);
}
