// A calendar date and time as separate numbers, as save files hold it. Year 0 means: never set.
#pragma once

#include <cstdint>

struct KeshDateTime {
	int32_t year = 0, month = 0, day = 0;
	int32_t hour = 0, minute = 0, second = 0, ms = 0;
	int32_t creationCounter = 0; // tells records apart in a file; nothing compares it

	static KeshDateTime Zero();
	static KeshDateTime NowUTC();
	static KeshDateTime FromSystemTime(int64_t msSince1970);
	void SetFromSystemTime(int64_t msSince1970) { *this = FromSystemTime(msSince1970); }

	// Both drop the milliseconds and may be negative. An impossible date, as a damaged file may hold it, becomes unset.
	void AddTime(int hours, int minutes);
	// Goes back only when that leads to the same day.
	void SubtractHours_Clamp2SameDay(int hours);

	bool IsNewerDateThan(const KeshDateTime& than) const;
	bool IsNewerDateTimeThan(const KeshDateTime& than) const;
	bool IsSameDate(const KeshDateTime& than) const;
	bool IsDifferentDate(const KeshDateTime& than) const { return !IsSameDate(than); }

	// Whether this long has gone by since then; yes when unset.
	bool HasEnoughTimePassed(int hours, int minutes) const;
};
